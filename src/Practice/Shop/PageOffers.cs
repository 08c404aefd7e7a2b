using proto.shop;

namespace Mochuan.Practice.Shop;

/// <summary>What some of the service's web pages sell. Their button hands the goods to the client, which has the pay window.</summary>
static class PageOffers
{
    const string FanShop = "/fanShop";
    const int RubyBadge = 700;

    /// <summary>The shop that live rooms with commentary lead to.</summary>
    public static void AddTo(PracticeContext practice)
    {
        practice.Web.Add("/news/chessboardIcon", _ => new JsonObject { ["visible"] = 1, ["app_webpage_url"] = practice.Web.Address + FanShop });
        practice.Web.AddHtml(FanShop, call => new Article("棋迷小店", "", "戴上红宝石徽章，你在聊天里的名字前会多一颗红宝石。")
        {
            Offer = Of(practice, call, RubyBadge, "privateCoach"),
        }.Write(call.Language));
    }

    /// <summary>The words of the page's button, and the command that it gives to the client. Null for a page that is opened without its reader's uid.</summary>
    /// <param name="action">"study" leads back to the page of the courses, "privateCoach" to this page unless the goods are bought.</param>
    public static (string Words, string Command)? Of(PracticeContext practice, WebCall call, int id, string action)
    {
        var uid = call.Number("uid");
        if (practice.Accounts.ByUid(uid) is null)
            return null;
        var goods = practice.Shop.Describe(uid, practice.Shop.Catalogue[id]);
        var price = goods.price;
        var described = new JsonObject
        {
            ["id"] = goods.id,
            ["name"] = new JsonArray(new JsonObject { ["goods_name"] = goods.name }),
            ["icon_url"] = goods.app_icon_url,
            ["app_icon_url"] = goods.app_icon_url,
            ["pay_type"] = goods.pay_type,
            ["url"] = practice.Web.Address + call.Path + "?uid={0}",
            ["price"] = new JsonObject
            {
                ["discount"] = price.discount,
                ["golden_card_member"] = price.golden_discount,
                ["platinum_member"] = price.platinum_discount,
                ["golden_discount"] = price.golden_discount,
                ["platinum_discount"] = price.platinum_discount,
                ["is_discount"] = price.is_discount ?? 0,
                ["discount_start_time_s"] = price.discount_start_time_s ?? 0,
                ["discount_expire_s"] = price.discount_expire_s ?? 0,
            },
        };
        var cost = goods.pay_type == (uint)EnumPayType.PAY_TYPE_CASH
            ? call.Language.Cash(price.discount ?? 0, price.currency)
            : call.Language.Translate("{0}钻石", price.discount);
        return ($"{goods.name} {cost}", new JsonObject { ["action"] = action, ["param"] = described.ToJsonString() }.ToJsonString());
    }
}
