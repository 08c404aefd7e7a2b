using proto.shop;
using static Mochuan.Client.Ui.Dialogs.ProductDetailsOpenType;

namespace Mochuan.Client.Features.Shop;

/// <summary>Goods with their buttons: in full, or as the row of a list.</summary>
static class ProductDetails
{
    public const string RowAddress = "ui://QivShopRevamp/GoodsRow", PackItemAddress = "ui://QivShopRevamp/PackItem";

    /// <summary>Fills the template "ProductDetails".</summary>
    public static void Show(Template details, GoodsItem goods)
    {
        ShowSummary(details.Child<Template>("summary"), goods);
        ShowButtons(details.Child<Template>("buttons"), goods, isRow: false);
        var tellsChances = goods.cfg.goods.Exists(GoodsItem.IsByChance);
        details.SetGObjectVisble("contents", goods.cfg.goods.Count > 0);
        details.Child<ItemsControl>("DetailsList").RefillRows(
            goods.cfg.goods, PackItemAddress, (row, inside) => RenderPackItem(row, inside, tellsChances));
        details.SetGObjectVisble("tipBtn", !string.IsNullOrEmpty(goods.cfg.click_desc));
        details.OnClick("tipBtn", () => ShopAlert.Note(goods.cfg.click_desc));
    }

    public static void ShowRow(Template row, GoodsItem goods)
    {
        ShowSummary(row.Child<Template>("summary"), goods);
        ShowButtons(row.Child<Template>("buttons"), goods, isRow: true);
        row.OnClick("card", () => ProductDetailsWindow.Show(goods));
    }

    static void ShowSummary(Template summary, GoodsItem goods)
    {
        var isOffered = !goods.IsOwned && !goods.IsSoldOut;
        summary.Child<Picture>("icon").Address = goods.IconUrl;
        summary.Pages("soldOut").Page = goods.IsSoldOut || goods.IsOwnedExpired ? 1 : 0;
        summary.Say("Title", goods.Title);
        summary.Say("DetailsDes", goods.IsOwned ? goods.BackpackDesc : goods.Desc);
        summary.ShowTag("count",
            !goods.IsOwned ? goods.Limit?.Text : goods.IsTimed ? goods.OwnedCountText : $"{StrUtil.GetStr("数量")} {goods.OwnedCountText}");
        summary.ShowTag("saveLabel", isOffered ? goods.SavedAmount : "");
        summary.SetGObjectVisble("originalPrice", isOffered && goods.SavedAmount.Length > 0);
        summary.Say("originalPrice", StrUtil.GetStr("原价{0}钻", goods.normalPrice));
    }

    static void ShowButtons(Template buttons, GoodsItem goods, bool isRow)
    {
        var costsDiamonds = !goods.IsOwned && !goods.IsSoldOut && !goods.IsFree && !goods.IsRmb;
        buttons.Pages("inRow").Page = isRow ? 1 : 0;
        buttons.Pages("Button").Page = goods.IsOwned ? goods.IsSpecialUse ? 3 : 2 : costsDiamonds && GoodsItem.VipPage != 2 ? 1 : 0;

        var buy = buttons.Child<Button>("BuyGo");
        buy.Classes.Set("primary", !isRow && !goods.IsSoldOut);
        buy.Classes.Set("soldOut", goods.IsSoldOut);
        buttons.SetGObjectVisble("diamond", costsDiamonds);
        buttons.Say("buyTitle", goods.IsSoldOut ? StrUtil.GetStr("已达上限")
            : goods.IsFree ? StrUtil.GetStr("免费领取")
            : goods.IsRmb ? goods.BuyForCash
            : $"{goods.PriceName} {goods.VipPrice}".TrimStart());
        buttons.OnClick("BuyGo", () => PayShopController.Inst.ShopBuy(goods));

        var tip = StringHelper.Either(ShopHelp.UseRevampShopUi ? null : goods.cfg.vip_desc, goods.SaveTip);
        buttons.SetGObjectVisble("OpenVipTips", tip.Length > 0);
        buttons.Say("OpenVipTips", tip);
        buttons.Say("vipTitle", StrUtil.GetStr(ShopHelp.UseRevampShopUi ? "升级会员" : User.isAnyVip ? "升级vip" : "开通vip"));
        buttons.OnClick("OpenVipGo", () => OpenVipByGoods(goods));

        var use = buttons.Child<Button>("UseGo");
        use.Classes.Set("primary", !isRow && !goods.IsOwnedExpired);
        use.IsEnabled = !goods.IsWearingAvatar;
        use.Content = StrUtil.GetStr(goods.IsBadge && goods.IsUsing ? "摘下" : goods.IsWearingAvatar ? "正在使用" : "去使用");
        foreach (var type in new[] { UseGo, ChessGo, FlyCutGo })
            buttons.OnClick(type.ToString(), () => ItemUse.UseItem(goods, type));
    }

    static void OpenVipByGoods(GoodsItem goods)
    {
        ShopHelp.OpenVipOfType(ShopHelp.UseRevampShopUi && GoodsItem.VipPage == 0 ? VipTier.Platinum.Type : goods.cfg.open_vip_type, ShopHead.Source);
    }

    public static void RenderPackItem(Template row, PacketGoods inside, bool tellsChances)
    {
        row.Child<Picture>("icon").Address = inside.icon_url ?? "";
        row.Say("name", StringHelper.Either(inside.reward_desc, inside.name));
        row.Say("count", inside.count_desc);
        row.ShowTag("chance", tellsChances ? StrUtil.GetStr(GoodsItem.IsByChance(inside) ? "概率" : "必得") : "");
    }
}
