namespace Mochuan.Client.Ui;

/// <summary>A quantity between a minus and a plus key; it can be typed, too.</summary>
public sealed class Stepper : StackPanel
{
    const double KeySize = 64, FieldWidth = 104;

    readonly Button less = Key("less", "minus"), more = Key("more", "plus");
    readonly TextBox figure = new()
    {
        Name = "quantity",
        Width = FieldWidth,
        Height = KeySize,
        MinHeight = 0,
        Padding = new Thickness(0),
        MaxLength = 9,
        FontWeight = FontWeight.Bold,
        TextAlignment = TextAlignment.Center,
    };

    (int Least, int Most) range = (1, 99);

    public Stepper()
    {
        (Orientation, Spacing, VerticalAlignment) = (Orientation.Horizontal, 8, VerticalAlignment.Center);
        Children.AddRange([less, figure, more]);
        less.Click += (_, _) => Choose(Value - 1);
        more.Click += (_, _) => Choose(Value + 1);
        figure.TextChanged += (_, _) => TakeTyped();
        figure.LostFocus += (_, _) =>
        {
            if (!int.TryParse(figure.Text, out var typed) || typed < range.Least)
                TooFew?.Invoke();
            Value = Value;
        };
        Value = range.Least;
    }

    /// <summary>The user has chosen another quantity.</summary>
    public event Action<int>? Changed;

    /// <summary>The user wants fewer than there must be. Without a listener the minus key ends at the least.</summary>
    public event Action? TooFew;

    public int Value
    {
        get;
        set
        {
            field = Math.Clamp(value, range.Least, range.Most);
            figure.Text = field.ToString(CultureInfo.InvariantCulture);
            (less.IsEnabled, more.IsEnabled) = (field > range.Least || TooFew is not null, field < range.Most);
            less.Classes.Set("refused", field == range.Least);
        }
    }

    public void SetRange(int least, int most)
    {
        range = (least, Math.Max(least, most));
        Value = Value;
    }

    static Button Key(string name, string icon) =>
        new() { Name = name, Width = KeySize, Height = KeySize, Padding = new Thickness(0), Content = new Icon { Kind = icon, Size = 28 } };

    /// <summary>An empty field or too small a number may be the start of a valid one, and is left alone.</summary>
    void TakeTyped()
    {
        if (string.IsNullOrEmpty(figure.Text))
            return;
        if (!int.TryParse(figure.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var typed))
            Value = Value;
        else if (typed >= range.Least)
            Choose(typed);
    }

    void Choose(int quantity)
    {
        if (quantity < range.Least)
            TooFew?.Invoke();
        var before = Value;
        Value = quantity;
        if (Value != before)
            Changed?.Invoke(Value);
    }
}
