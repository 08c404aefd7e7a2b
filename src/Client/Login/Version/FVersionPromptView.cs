using Avalonia.Controls;

namespace Mochuan.Client.Login;

/// <summary>Offers or demands a new version. The browser fetches it: nothing is downloaded and started from here.</summary>
public sealed class FVersionPromptView : EventViewSceneBase
{
    public override string SceneName => SceneType.VersionScene;

    protected override void Bind(Template root)
    {
        var offer = VersionControlMgr.Inst.VersionControlInfo;
        root.Child<TextBlock>("VersionText").Text = "V" + offer.target_version;
        root.Child<TextBlock>("ContentText").Text = offer.update_content;
        root.Child<Button>("NoUpdateButton").IsVisible = offer.update_type == UpdateType.Optional;
        root.OnClick("NoUpdateButton", VersionControlMgr.Inst.PutUpdateOff);
        root.OnClick("UpdateButton", () => Update(offer.install_url));
    }

    /// <summary>A download without encryption could be tampered with.</summary>
    static void Update(string address)
    {
        if (ServiceSettings.IsSafe(address))
            NativeUtilsWrapper.OpenURLWithExteralExplore(address);
        else
            NewAlert.ShowAlert("暂时没有可用的下载地址，请稍后再试", AlertType.Ok);
    }
}
