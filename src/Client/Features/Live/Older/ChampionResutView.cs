namespace Mochuan.Client.Features.Live;

/// <summary>A notice about gifts to confirm, with a box to tick and the way to the rules.</summary>
/// <param name="style">1 shows the box.</param>
/// <param name="call">Gets 1 when the box was ticked, else 0.</param>
public sealed class ChampionResutView(string title, string desc, int style, Action<int> call) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://Grandstand/ChampionResult";

    protected override void Bind(Template root)
    {
        root.Say("title", title);
        root.Say("desc", desc);
        var box = root.Child<CheckBox>("checkBtn");
        box.IsVisible = style == 1;
        root.OnClick("showRule", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.ChampionRuleUrl, fullScreen: true));
        root.OnClick("ConfirmBtn", () =>
        {
            call(box.IsChecked == true ? 1 : 0);
            Close();
        });
    }
}
