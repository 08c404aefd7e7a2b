using AdScene = proto.adwatch.SceneType;

namespace Mochuan.Client.Features.Shop;

/// <summary>A window that offers a reward for an advert.</summary>
public abstract class AdOfferView(AdScene scene) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Advertise/Offer";

    protected abstract Wording Words { get; }

    /// <summary>A membership brings the same without an advert.</summary>
    protected virtual bool OffersMembership => false;

    protected abstract void OnAward(string result_desc);

    protected override void Bind(Template root)
    {
        var offer = Object.Add(new AdOffer(scene, OnAward) { ShowOffline = isOffline => root.Pages("netStatus").Page = isOffline ? 1 : 0 });
        var canWatch = AdvController.IsAvailable && !AppData.Inst.ThisVersionInReview;
        if (canWatch)
            offer.ReportShown();
        Show(Words);
        root.SetGObjectVisble("advButton", canWatch);
        root.SetGObjectVisble("vipButton", OffersMembership);
        root.SetGObjectVisble("dropButton", !OffersMembership);
        root.OnClick("advButton", offer.Watch);
        root.OnClick("closeButton", Close);
        root.OnClick("dropButton", Close);
        root.OnClick("okButton", Close);
        root.OnClick("vipButton", () =>
        {
            Close();
            ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.Advertisement);
        });
    }

    protected void Show(Wording words)
    {
        Root.Child<Picture>("picture").Address = words.Picture;
        Root.Say("title", words.Title);
        Root.Say("des", words.Text);
    }

    protected sealed record Wording(string Picture, string Title, string Text);
}
