namespace Mochuan.Client.Features.Shop;

/// <summary>Lessons of a coach among the goods.</summary>
public sealed partial class ActivityBuyModel
{
    public bool IsBuyPrivateCoach(int goodsId) => privateCoachGoods.ContainsKey(goodsId);
}
