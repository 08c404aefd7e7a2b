using Avalonia.Controls;

namespace Mochuan.Client.Features.Modes;

/// <summary>Chooses one of several: the AI's grade or the handicap.</summary>
public sealed class SelectAiRule(string title, IReadOnlyList<string> texts, int chosen, Action<int> callBack) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://GameModeSelect/SelectAiRule";

    protected override void Bind(Template root)
    {
        root.Child<TextBlock>("title").Text = title;
        var list = root.Child<StackPanel>("list");
        foreach (var (index, text) in texts.Index())
            list.Children.Add(new RadioButton { Content = text, IsChecked = index == chosen });
        var choice = new Choice(list, () => { });
        Layer.TappedOutside += Close;
        root.OnClick("hideBtn", Close);
        root.OnClick("confirmBtn", () =>
        {
            Close();
            callBack(choice.Page);
        });
    }
}
