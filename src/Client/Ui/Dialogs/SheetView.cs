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
        // Sheets spend coins: a stray Enter must not press their button.
        Layer.AnswersToEnter = false;
        BindSheet(root);

        // A stray tap must not lose what has been written. A number is soon chosen again.
        var fields = root.GetLogicalDescendants().OfType<TextBox>().Where(field => field.Parent is not Stepper)
            .Select(field => (Field: field, Before: field.Text ?? "")).ToList();
        Layer.TappedOutside += () =>
        {
            if (fields.TrueForAll(part => (part.Field.Text ?? "") == part.Before))
                Back();
        };
    }
}
