using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Input;
using Avalonia.Media;

namespace Mochuan.Client.Ui;

/// <summary>A text in which some words can be tapped: "Read the &lt;a href='terms'&gt;terms&lt;/a&gt;".</summary>
public sealed partial class LinkText : TextBlock
{
    public static readonly StyledProperty<IBrush?> LinkForegroundProperty = AvaloniaProperty.Register<LinkText, IBrush?>(nameof(LinkForeground));

    /// <summary>Ends of the links in the shown text, and where they lead.</summary>
    readonly List<(int Start, int End, string Target)> links = [];

    public IBrush? LinkForeground
    {
        get => GetValue(LinkForegroundProperty);
        set => SetValue(LinkForegroundProperty, value);
    }

    protected override Type StyleKeyOverride => typeof(TextBlock);

    /// <summary>Tells which link was tapped.</summary>
    public event Action<string>? LinkTapped;

    public void SetMarkup(string markup)
    {
        links.Clear();
        Inlines = [];
        var shown = 0;
        var read = 0;
        foreach (Match link in Link().Matches(markup))
        {
            Add(markup[read..link.Index]);
            var start = shown;
            Add(link.Groups["text"].Value)[!ForegroundProperty] = this[!LinkForegroundProperty];
            links.Add((start, shown, link.Groups["target"].Value));
            read = link.Index + link.Length;
        }
        Add(markup[read..]);

        Run Add(string text)
        {
            var run = new Run(text);
            Inlines.Add(run);
            shown += text.Length;
            return run;
        }
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        Cursor = At(e.GetPosition(this)) == null ? Cursor.Default : new Cursor(StandardCursorType.Hand);
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        if (At(e.GetPosition(this)) is { } target)
            LinkTapped?.Invoke(target);
    }

    string? At(Point point)
    {
        var hit = TextLayout.HitTestPoint(point);
        return hit.IsInside ? links.Find(link => hit.TextPosition >= link.Start && hit.TextPosition < link.End).Target : null;
    }

    [GeneratedRegex("<a href='(?<target>[^']*)'>(?<text>[^<]*)</a>")]
    private static partial Regex Link();
}
