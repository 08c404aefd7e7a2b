namespace Mochuan.Client.Ui;

/// <summary>Pictures and rows that act like buttons.</summary>
public static class Pressing
{
    /// <summary>Runs the action on a tap, and on Enter or Space once the keys have led there. A tap leaves the focus where it is.</summary>
    public static void OnPress(this Control control, Action action)
    {
        control.Focusable = true;
        // Else only the letters would hear the tap, and not what lies between them.
        if (control is TextBlock text)
            text.Background ??= Brushes.Transparent;
        control.Tapped += (_, _) => action();
        control.GettingFocus += (_, e) =>
        {
            if (e.NavigationMethod == NavigationMethod.Pointer && e.NewFocusedElement == control)
                e.TryCancel();
        };
        control.KeyDown += (_, e) =>
        {
            if (e.Key is not (Key.Enter or Key.Space) || e.Source != control)
                return;
            e.Handled = true;
            action();
        };
    }
}
