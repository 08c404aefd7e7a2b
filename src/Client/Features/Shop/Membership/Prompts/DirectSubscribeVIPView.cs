using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Offers a subscription after a game.</summary>
public sealed partial class DirectSubscribeVIPView(M_GetPopupGoodsCfgResponse offer) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://VipManage/DirectSubscribeVIP";

    protected override void Bind(Template root)
    {
        var sale = new ShopInfo(new GoodsItem(offer.goods)) { AfterDelivery = Close };
        root.Child<Picture>("showContext").Address = offer.subscribe_url;
        root.Say("title", offer.titile);
        root.Say("UserNeedToKnowSubscirbeDesc", offer.cfg?.subscribe_info?.price_title);
        VipAgreement.Show(root.Child<RichText>("tipDesc"));
        root.OnClick("closeBtn", Close);
        root.OnClick("GoToVipPrivilege", () => ShopHelp.OpenVip(VipTier.Study.Tab, VipOpenFrom.BrassSubscribe));
        root.OnClick("GoNextBtn", () => VipAgreement.Confirm(root.Child<CheckBox>("alreadyRead"), () => PayShopController.Inst.OpenPayShopView(sale)));
        Layer.AnswersToEnter = false;
    }
}
