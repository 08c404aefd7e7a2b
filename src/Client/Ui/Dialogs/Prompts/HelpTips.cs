namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Rules and explanations: paragraphs whose first line, unless it is empty, is their heading.</summary>
public sealed class HelpTips(IEnumerable<IReadOnlyList<string>> content, string title) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://AlertIosMode/HelpPanel";

    public override bool allowDuplicate => false;

    protected override object _componentInfo => title;

    /// <summary>Without a title the panel is headed as rules.</summary>
    public static void Show(IEnumerable<IReadOnlyList<string>> content, string tittle = "") =>
        AppUIManager.Inst.OpenFGUIByWindow(new HelpTips(content, tittle));

    /// <summary>A single paragraph.</summary>
    public static void Show(string text, string title) => Show([["", text]], title);

    protected override void Bind(Template root)
    {
        if (title.Length > 0)
            root.Say("RuleTitle", title);
        var list = root.Child<StackPanel>("list");
        foreach (var paragraph in content)
            for (var i = 0; i < paragraph.Count; i++)
                list.Children.Add(new TextBlock { Text = paragraph[i], Classes = { i > 0 ? "line" : paragraph[i].Length > 0 ? "heading" : "gap" } });
        root.OnClick("closeBtn", Close);
        Layer.TappedOutside += Close;
    }
}
