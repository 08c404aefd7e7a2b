namespace Mochuan.Client.Features.Share;

/// <summary>The line at the foot of a shared picture: whose it is, and a code that leads to the client.</summary>
public static class ShareFoot
{
    /// <param name="foot">The template "ui://Share/Foot".</param>
    public static void ShowCode(Template foot) =>
        foot.Child<Image>("qr").Source = QRCodeWrapper.GenerateQRCode(ShareManager.Link(GameUrlConfigManager.Inst.ShareAPPQRCodeShareURL, "", 1));

    /// <summary>Shares a picture of a card whose foot is seen only there.</summary>
    public static Task<bool> ShareCard(SharePlatform type, string saveKey, Control card, Template foot)
    {
        ShowCode(foot);
        foot.IsVisible = !AppData.Inst.ThisVersionInReview;
        card.UpdateLayout();
        // The picture is taken before the call returns.
        var sharing = ShareManager.ShareWithPhoto(type, saveKey, card);
        foot.IsVisible = false;
        return sharing;
    }
}
