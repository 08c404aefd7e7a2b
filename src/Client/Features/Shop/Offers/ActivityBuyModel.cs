using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Which goods are the private coach's, and the dot on the shop's tab, which a visit takes away for the day.</summary>
public sealed partial class ActivityBuyModel : SessionSingleton<ActivityBuyModel>
{
    readonly Dictionary<int, GoodsInfoType> privateCoachGoods = [];
    bool is_dot;

    public bool IsShowShopRed => is_dot && IsRedTip;

    /// <summary>The shop was not visited today.</summary>
    public bool IsRedTip => World.Preferences.GetText(Key).Split(',') is not [_, var day, not "0", ..] || day != Today;

    static string Key => $"IsRedTip{UserInfoData.Inst.Self.uid}";

    string Today => World.Today.ToString("O");

    /// <summary>The coach's screen enters its goods before it sells them. An unknown type does not replace a known one.</summary>
    public void SetPrivateCoach(int goodsId, GoodsInfoType type) =>
        privateCoachGoods[goodsId] = type != GoodsInfoType.GT_NORMAL ? type : GetPrivateCoachGoodsType(goodsId);

    public GoodsInfoType GetPrivateCoachGoodsType(int goodsId) => privateCoachGoods.GetValueOrDefault(goodsId);

    public bool CanConvertToAiCoachAnalyze(int goodsId) =>
        GetPrivateCoachGoodsType(goodsId) is GoodsInfoType.GT_AI_PRIVATE_TUTOR or GoodsInfoType.GT_AI_TUTOR_AND_CANGWU;

    public void SetRedTip() => World.Preferences.SetText(Key, $"{UserInfoData.Inst.Self.uid},{Today},1");

    /// <summary>Shows the dot on a tab bar, as it is known and then as the server tells it.</summary>
    public async void ShowDot(Action<bool> show)
    {
        show(IsShowShopRed);
        if (!IsRedTip || (await ShopCommand.M_GetQivGoodsDotRequest(this).Quietly()).Reply is not { } reply)
            return;
        is_dot = reply.is_dot == 1;
        show(IsShowShopRed);
    }
}
