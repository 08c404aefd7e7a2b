using Avalonia.LogicalTree;
using Avalonia.Styling;

namespace Mochuan.Client.Ui;

/// <summary>A named switch of a template. The page shown is a style class: page 1 of "JudgeCtrl" is the class "JudgeCtrl-1".</summary>
public sealed class Pages(StyledElement owner, string name)
{
    public int Page
    {
        get => Shown is { } shown ? int.Parse(shown.AsSpan(name.Length + 1)) : 0;
        set
        {
            var (shown, next) = (Shown, $"{name}-{value}");
            if (next == shown)
                return;
            if (shown is not null)
                owner.Classes.Remove(shown);
            owner.Classes.Add(next);
        }
    }

    /// <summary>Whether a selector in the styles of the template, or of a part of it, names a page of the switch.</summary>
    internal static bool IsDeclared(StyledElement template, string name) => Selectors(template.Styles)
        .Any(selector => selector.Contains($".{name}-", StringComparison.Ordinal))
        || Parts(template).Any(part => IsDeclared(part, name));

    static IEnumerable<StyledElement> Parts(StyledElement whole) =>
        whole is Template inner ? [inner.Root] : whole.GetLogicalChildren().OfType<StyledElement>();

    static IEnumerable<string> Selectors(IStyle style) =>
        style.Children.SelectMany(Selectors).Append((style as Style)?.Selector?.ToString() ?? "");

    /// <summary>Read off the template each time: several of these may stand for one switch.</summary>
    string? Shown => owner.Classes.FirstOrDefault(style => style.StartsWith(name + "-", StringComparison.Ordinal));
}
