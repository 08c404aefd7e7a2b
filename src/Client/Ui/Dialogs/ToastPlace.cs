namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Where a toast hides least: it lies over no button, result or other toast, and covers no more of a board than its last two lines.</summary>
static class ToastPlace
{
    const double Step = 16, Edge = 24, TwoLines = 104;

    /// <summary>How much of a button may be covered before the toast moves away by one unit.</summary>
    const double AreaPerUnit = 12;

    /// <param name="wanted">The usual place, from the top of the stage.</param>
    /// <param name="toasts">They stand in the middle of the column, beside others that keep their places.</param>
    public static double Find(Stage stage, double wanted, StackPanel toasts)
    {
        var toast = toasts.Bounds.Size;
        var others = ((Panel)toasts.Parent!).Children.Where(other => other != toasts)
            .Select(other => other.PlaceIn(stage.Toasts).Inflate(new Thickness(0, toasts.Spacing)));
        var kept = Kept(stage).Concat(others).ToList();
        var lowest = Stage.GetUnitsHigh(stage) - toast.Height - Edge;
        var steps = (int)(Stage.GetUnitsHigh(stage) / Step);
        return Enumerable.Range(-steps, 2 * steps + 1)
            .Select(step => wanted + step * Step)
            .Where(top => top >= Edge && top <= lowest)
            .DefaultIfEmpty(wanted)
            .MinBy(top =>
            {
                var place = new Rect(new Point((Stage.Units.Width - toast.Width) / 2, top), toast);
                return kept.Sum(part => AreaOf(part.Intersect(place))) + Math.Abs(top - wanted) * AreaPerUnit;
            });
    }

    static double AreaOf(Rect rect) => rect.Width * rect.Height;

    static IEnumerable<Rect> Kept(Stage stage)
    {
        var layers = stage.Layers.Where(layer => layer.IsVisible).ToList();
        var parts =
            from layer in layers.Skip(layers.FindLastIndex(layer => layer.IsPage))
            from part in layer.GetVisualDescendants().OfType<Control>()
            where part.IsEffectivelyVisible && (part is Button or TextBox or RezovEvBoard || part.Classes.Any(IsResult))
            select part;
        foreach (var part in parts)
            if (part.TranslatePoint(default, stage.Toasts) is { } corner)
                yield return new Rect(corner, part is RezovEvBoard ? part.Bounds.Size.WithHeight(part.Bounds.Height - TwoLines) : part.Bounds.Size);
    }

    /// <summary>What is stamped or written large.</summary>
    static bool IsResult(string look) => look is "stamped" or "title" or "title-l" or "display";
}
