using Avalonia.Controls;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Something to accept before going on: a text with links to the pages that it speaks of.</summary>
public sealed class TipConfirmDialogView(string title, string message, string buttonDesc, Action callBack) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://CommonRes/TipConfirmDialog";

    protected override void Bind(Template root)
    {
        root.Child<TextBlock>("title").Text = title;
        root.Child<Button>("goNextBtn").Content = buttonDesc;
        var text = root.Child<RichText>("contentDesc");
        text.Markup = message;
        text.LinkTapped += UNIWebView.OpenUrl;
        root.OnClick("closeBtn", Close);
        root.OnClick("goNextBtn", () =>
        {
            Close();
            callBack();
        });
    }
}
