using Mochuan.Client.Features.Shop;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Buying a prop and using it in one step.</summary>
public static partial class TreeProps
{
    public const int PeachTreeShopPropID = 369040000, FairyTreeShopPropID = 369040001;

    static readonly long[] Denominations = [10_000, 20_000, 30_000, 400_000, 600_000, 1_000_000, 3_000_000, 6_000_000];

    /// <summary>The number of a crop's denomination, from 1; 0 for any other amount.</summary>
    public static int GetRewardMoneyType(long coins) => Array.IndexOf(Denominations, coins) + 1;

    public static bool HasItemInPackage(int itemId) => Backpack.Inst.MyItemList.Any(item => item.id == itemId);

    /// <summary>The type itself where the server advertises that tree; else 0.</summary>
    public static AppOnlineTreeType GetUpgradeTreeTipByType(FetchAppOnlineTreeStatusResponse tree, AppOnlineTreeType type) => type switch
    {
        AppOnlineTreeType.AOTT_APP_PANTAO when tree.upgrade_desc?.pantao_desc.Count > 0 => type,
        AppOnlineTreeType.AOTT_APP_SHENXIAN when tree.upgrade_desc?.shenxian_desc.Count > 0 => type,
        _ => 0,
    };

    /// <summary>One that cannot be used just now is bought all the same.</summary>
    public static void ShowBuyAndUserPropResponeResultErrorCode(int errorCode, int propID, string content)
    {
        if (content.Length > 0)
            ShowBuyPropResult(content);
        else if (errorCode is Done or FinishedToday or Upgraded or OtherTree)
            ShowBuyPropResult(StrUtil.GetStr(propID == PeachTreeShopPropID ? "蟠桃树购买成功" : "神仙树购买成功"));
        else
            ShowFailure(errorCode);
    }
}
