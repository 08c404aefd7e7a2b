using Avalonia.Controls.Documents;

namespace Mochuan.Client.Ui;

/// <summary>An icon before a few words, in one colour: the caption of a button, a price, a count.</summary>
public sealed class IconText : DockPanel
{
    const double IconPerLetter = 1.1, GapPerLetter = 0.3;

    readonly Icon icon = new() { VerticalAlignment = VerticalAlignment.Center };
    readonly FitText words = new() { VerticalAlignment = VerticalAlignment.Center, TextTrimming = TextTrimming.CharacterEllipsis };

    public IconText()
    {
        Children.AddRange([icon, words]);
        FitIcon();
    }

    /// <summary>The name of the <see cref="Icon"/>.</summary>
    public string Kind
    {
        get => icon.Kind;
        set => icon.Kind = value;
    }

    public string? Text
    {
        get => words.Text;
        set => words.Text = value;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == TextElement.FontSizeProperty)
            FitIcon();
    }

    void FitIcon()
    {
        var letter = TextElement.GetFontSize(this);
        icon.Size = Math.Round(letter * IconPerLetter);
        HorizontalSpacing = Math.Round(letter * GapPerLetter);
    }
}
