namespace Mochuan.Client.Ui;

/// <summary>Radio buttons in a row, of which one is chosen. They are known by their places.</summary>
public sealed class Choice
{
    readonly RadioButton[] buttons;

    /// <param name="chosen">Runs when the user has chosen, not when the code has.</param>
    public Choice(Panel row, Action chosen) : this(row, _ => chosen()) { }

    /// <param name="chosen">The same, with the place of the chosen button.</param>
    public Choice(Panel row, Action<int> chosen)
    {
        buttons = [.. row.Children.OfType<RadioButton>()];
        foreach (var (place, button) in buttons.Index())
            button.Click += (_, _) => chosen(place);
    }

    public int Page
    {
        get => Array.FindIndex(buttons, button => button.IsChecked == true);
        set => buttons[Math.Clamp(value, 0, buttons.Length - 1)].IsChecked = true;
    }
}
