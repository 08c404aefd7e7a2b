namespace Mochuan.Client.Features.Home.Settings;

/// <summary>Shows the version and a link to the service's filing record.</summary>
public sealed class AboutFguiView : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://About/AboutView";

    protected override void Bind(Template root)
    {
        root.Say("version", StrUtil.GetStr("版本{0}", UtilityTools.CurVersion));
        root.OnClick("beiAn", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.beiAnUrl));
        root.OnClick("backbtn", Back);
    }
}
