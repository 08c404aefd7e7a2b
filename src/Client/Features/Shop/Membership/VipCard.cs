namespace Mochuan.Client.Features.Shop;

/// <summary>One of the goods of a membership tab.</summary>
sealed class VipCard
{
    public VipCard(GoodsItem goods, Action<VipCard> tapped, Action<VipCard> durationTapped)
    {
        View.OnClick("card", () => tapped(this));
        View.OnClick("SelectUpButton", () => durationTapped(this));
        Goods = goods;
    }

    public Template View { get; } = Template.Load("ui://VipManage/VipCard");

    /// <summary>Of an upgrade, the chosen duration.</summary>
    public GoodsItem Goods
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public bool IsSelected
    {
        get => View.Pages("selected").Page == 1;
        set => View.Pages("selected").Page = value ? 1 : 0;
    }

    public bool IsUpgrade => VipUpgrade.Of(Goods.sub_type) is not null;

    public void ShowPromotion()
    {
        var promotion = IsUpgrade ? "" : VipPrices.Promotion(Goods);
        View.Say("promotionPeriodDesc", promotion);
        View.SetGObjectVisble("promotion", promotion.Length > 0);
    }

    void Show()
    {
        var badge = StringHelper.Either(Goods.cfg.title, Goods.cfg.badge);
        View.Child<Label>("hotDes").Content = badge;
        View.SetGObjectVisble("hotDes", badge.Length > 0);
        View.Say("name", IsUpgrade ? StrUtil.GetStr("升级会员") : Goods.name);
        View.Child<RichText>("price").Markup = VipPrices.Large(VipPrices.DisplayPrice(Goods), Goods.currency);
        View.Child<RichText>("priceDesc").Markup = IsUpgrade ? "" : VipPrices.Note(Goods);
        View.SetGObjectVisble("SelectUpButton", IsUpgrade);
        ShowPromotion();
    }
}
