namespace Mochuan.Client.Ui;

/// <summary>What the fields of all forms have in common.</summary>
static class FormFields
{
    public static void OnEnter(this TextBox field, Action send) => field.KeyDown += (_, e) =>
    {
        if (e.Key == Key.Enter)
            send();
    };

    /// <summary>Marks what cannot stay so, until it is changed.</summary>
    public static void MarkWrong(this TextBox field)
    {
        field.Classes.Add("wrong");
        field.TextChanged += Unmark;

        void Unmark(object? sender, TextChangedEventArgs e)
        {
            field.TextChanged -= Unmark;
            field.Classes.Remove("wrong");
        }
    }

    /// <summary>Empties the field for the next try.</summary>
    public static void Empty(this TextBox field)
    {
        field.Text = "";
        field.Focus();
    }
}
