namespace Mochuan.Client.Features.Shop;

/// <summary>An award that may bring another one for watching an advert.</summary>
public abstract class AdvertAwardView(Award award) : AwardView(award, [])
{
    /// <param name="awarded">Gets the server's words for the further award.</param>
    protected void OfferAdvert(proto.adwatch.SceneType scene, string? caption, Action<string> awarded)
    {
        if (!AdvController.IsAvailable)
            return;
        var offer = Object.Add(new AdOffer(scene, awarded) { ShowOffline = ShowOffline });
        offer.ReportShown();
        var button = Root.Child<Button>("extraBtn");
        (button.Content, button.IsVisible) = (caption, true);
        Root.OnClick("extraBtn", offer.Watch);
    }

    void ShowOffline(bool isOffline)
    {
        var note = Root.Child<TextBlock>("note");
        (note.Text, note.IsVisible) = (StrUtil.GetStr("网络已断开，正在重新连接"), isOffline);
        Root.Child<Button>("extraBtn").IsEnabled = !isOffline && Root.Child<Button>("confirmBtn").IsEnabled;
    }
}
