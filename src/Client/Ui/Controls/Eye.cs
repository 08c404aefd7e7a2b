namespace Mochuan.Client.Ui;

/// <summary>Shows and hides what is typed into a password field. A click gives the caret back to the field.</summary>
public sealed class Eye : ToggleButton
{
    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        (TemplatedParent as TextBox)?.Focus();
    }
}
