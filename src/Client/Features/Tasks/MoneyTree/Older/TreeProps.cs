using Mochuan.Client.Features.Shop;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The props that made a peach or a fairy tree, before these came with a membership.</summary>
public static class TreeProps
{
    public const int PeachTreeShopPropID = 369040000, FairyTreeShopPropID = 369040001, PeachTreeShopItemID = 82, FairyTreeShopItemID = 83;

    const int Done = 0, NoProp = 103010, NotBought = 103014, NoDiamonds = 103016, FinishedToday = 105007, Upgraded = 105012, OtherTree = 105016;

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

    /// <summary>Tells how the use of a prop from the backpack has ended.</summary>
    /// <param name="content">The server's words, which go before ours.</param>
    public static void ShowConsumePropResultErrorCode(int errorCode, int itemId, string content)
    {
        var isPeach = itemId == PeachTreeShopItemID;
        if (content.Length > 0)
            ShowBuyPropResult(content);
        else if (errorCode == Done)
        {
            ShowBuyPropResult(StrUtil.GetStr(isPeach ? "蟠桃树升级成功!" : "神仙树升级成功!"));
            GoldFarmController.Inst.RequestTreeStatus();
        }
        else if (errorCode == FinishedToday)
            ShowBuyPropResult(StrUtil.GetStr("今日{0}任务已完成 ", StrUtil.GetStr(isPeach ? "蟠桃树" : "神仙树")));
        else if (errorCode is Upgraded or OtherTree)
            ShowBuyPropResult(StrUtil.GetStr(errorCode == Upgraded ? "您已升级当前果树。" : "其它果树种植中，请收获后再升级。"));
        else if (errorCode != NoProp)
            ShowFailure(errorCode);
    }

    /// <summary>Tells how buying and using a prop in one step has ended. One that cannot be used just now is bought all the same.</summary>
    public static void ShowBuyAndUserPropResponeResultErrorCode(int errorCode, int propID, string content)
    {
        if (content.Length > 0)
            ShowBuyPropResult(content);
        else if (errorCode is Done or FinishedToday or Upgraded or OtherTree)
            ShowBuyPropResult(StrUtil.GetStr(propID == PeachTreeShopPropID ? "蟠桃树购买成功" : "神仙树购买成功"));
        else if (errorCode == NoProp)
            ShowBuyPropResult(StrUtil.GetStr("道具不足! "));
        else
            ShowFailure(errorCode);
    }

    static void ShowBuyPropResult(string text) => ShopAlert.Tell(text);

    static void ShowFailure(int errorCode)
    {
        if (errorCode == NoDiamonds)
            NewAlert.Confirm(StrUtil.GetStr("钻石不足，是否前往充值？"), () => AppUIManager.Inst.OpenFGUIByWindow(new BuyDiamondPage()));
        else
            ShowBuyPropResult(StrUtil.GetStr(errorCode == NotBought ? "购买商品失败，错误{0} 。" : "果树升级失败，请稍后再试。 错误: {0} ", errorCode));
    }
}
