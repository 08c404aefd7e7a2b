using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Shows what a purchase or a claim has brought.</summary>
static class PurchaseRewardWindow
{
    /// <summary>False where the caller has to say it in words: with the older shop, and when nothing is listed.</summary>
    public static bool TryShow(List<ClaimedPacketGoods> deliverGoods, Action? onClosed)
    {
        if (!ShopHelp.UseRevampShopUi || deliverGoods.Count == 0)
            return false;
        var awards = deliverGoods.ConvertAll(line => new Award(
            line.goods?.icon_url ?? "",
            StringHelper.Either(line.reward_desc, line.goods?.reward_desc, line.goods?.name),
            line.goods?.count_desc ?? ""));
        AppUIManager.Inst.OpenFGUIByWindow(new AwardView(awards[0], awards[1..]) { OnClosed = onClosed });
        return true;
    }
}
