using Avalonia.Controls;
using Avalonia.LogicalTree;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A window that rises from the foot. Its template is a Border of class "sheet"; "closeBtn" and a tap beside it go back.</summary>
public abstract class SheetView : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    /// <summary>Looks up the sheet's own children, as <see cref="Bind"/> does for other windows.</summary>
    protected abstract void BindSheet(Template root);

    protected sealed override void Bind(Template root)
    {
        if (root.Find<Button>("closeBtn") is not null)
            root.OnClick("closeBtn", Back);
        Layer.TappedOutside += () =>
        {
            // A stray tap must not lose what has been written.
            if (!root.GetLogicalDescendants().OfType<TextBox>().Any(field => field.IsEffectivelyVisible))
                Back();
        };
        // Sheets spend coins: a stray Enter must not press their button.
        Layer.AnswersToEnter = false;
        BindSheet(root);
    }
}
