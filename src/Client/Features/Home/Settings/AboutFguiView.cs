using Avalonia.Controls;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>Says which version this is.</summary>
public sealed class AboutFguiView : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://About/AboutView";

    protected override void Bind(Template root)
    {
        root.Child<TextBlock>("version").Text = StrUtil.GetStr("版本{0}", UtilityTools.CurVersion);
        root.OnClick("backbtn", Back);
    }
}
