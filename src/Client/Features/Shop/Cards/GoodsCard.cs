namespace Mochuan.Client.Features.Shop;

/// <summary>The card of a grid of goods. The whole of it is the button.</summary>
static class GoodsCard
{
    public const string Address = "ui://QivShopRevamp/GoodsCard";

    /// <summary>The pages of the card's switch "type".</summary>
    enum Strip
    {
        Words,
        Cash,
        Diamonds,
        MemberPrice,
    }

    /// <param name="advertisesMemberPrice">Who is no member sees the lowest price that members pay, behind his own.</param>
    public static void Show(Template card, GoodsItem goods, Action tapped, bool advertisesMemberPrice = false)
    {
        var isSoldOut = goods.IsSoldOut;
        card.Child<Picture>("img").Address = goods.IconUrl;
        card.Say("title", goods.name);
        card.Pages("soldOut").Page = isSoldOut || goods.IsOwnedExpired ? 1 : 0;
        card.ShowTag("hotDes", goods.cfg.badge);
        card.ShowTag("saveLabel", goods.IsOwned || advertisesMemberPrice ? "" : goods.SaveBadge);
        var line = card.Child<TextBlock>("desc");
        line.Text = goods.GiftLine;
        line.Classes.Set("brass", !goods.HasProbabilityPack && goods.GiftLine.Contains(StrUtil.GetStr("墨币"), StringComparison.OrdinalIgnoreCase));
        card.Say("limit", goods.IsUsing ? StrUtil.GetStr("正在使用") : goods.Limit?.Text);
        card.Child<Badge>("freeCount").Count = goods.IsFree && !isSoldOut ? goods.Limit?.Left ?? 0 : 0;

        var (strip, price) =
            goods.IsOwned ? (Strip.Words, goods.OwnedCountText)
            : isSoldOut ? (Strip.Words, StrUtil.GetStr("已达上限"))
            : goods.IsFree ? (Strip.Words, StrUtil.GetStr("免费领取"))
            : goods.IsRmb ? (Strip.Cash, goods.CashPrice)
            : (goods.VipPrice < goods.normalPrice ? Strip.MemberPrice : Strip.Diamonds, $"{goods.VipPrice}");
        card.Pages("type").Page = (int)strip;
        var advert = advertisesMemberPrice && strip == Strip.Diamonds && GoodsItem.VipPage == 0 && goods.platinum_discount < goods.normalPrice;
        card.Say("membersPay", $"{StrUtil.GetStr("会员")} {goods.platinum_discount}");
        card.SetGObjectVisble("membersPay", advert);
        card.SetGObjectVisble("originalPrice", !advert && goods.PriceName.Length > 0);
        card.Say("price", price);
        card.OnClick("card", tapped);
    }

    /// <summary>A tag without words is hidden.</summary>
    public static void ShowTag(this Template template, string name, string? words)
    {
        var tag = template.Child<Label>(name);
        (tag.Content, tag.IsVisible) = (words, !string.IsNullOrEmpty(words));
    }
}
