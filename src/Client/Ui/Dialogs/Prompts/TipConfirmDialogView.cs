namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Something to accept before going on: a text with links to the pages that it speaks of.</summary>
public sealed class TipConfirmDialogView(TipConfirmDialogView.TipConfirmInfo info) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override object _componentInfo => info.message;

    protected override string TemplateAddress => "ui://CommonRes/TipConfirmDialog";

    protected override void Bind(Template root)
    {
        root.Say("title", info.title);
        root.Child<Button>("goNextBtn").Content = info.buttonDesc;
        var text = root.Child<RichText>("contentDesc");
        text.Markup = info.message;
        text.LinkTapped += UNIWebView.OpenUrl;
        root.OnClick("closeBtn", Close);
        root.OnClick("goNextBtn", () =>
        {
            Close();
            info.callBack();
        });
    }

    /// <summary>The texts come translated; the action runs when the player goes on.</summary>
    public sealed record TipConfirmInfo(string title, string message, string buttonDesc, Action callBack);
}
