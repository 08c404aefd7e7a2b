using System.Collections.Specialized;

namespace Mochuan.Client.Ui;

/// <summary>
/// The rows of a long list on a wide page: from left to right, then down, as many side by side as columns fit.
/// It builds only those in sight.
/// </summary>
public sealed class ColumnsPanel : VirtualizingPanel
{
    readonly Dictionary<int, Control> built = [];

    /// <summary>The heights of the lines that were in sight; the others are taken to be as high on average.</summary>
    readonly Dictionary<int, double> heights = [];

    /// <summary>Where the lines begin that are built.</summary>
    readonly Dictionary<int, double> tops = [];

    Rect inSight;
    double width;

    public ColumnsPanel() => EffectiveViewportChanged += (_, e) =>
    {
        inSight = e.EffectiveViewport;
        InvalidateMeasure();
    };

    /// <summary>How many rows stand side by side.</summary>
    public int Columns { get; private set; } = 1;

    /// <summary>From the left edge of one column to that of the next.</summary>
    double Step => PageColumns.Width + Stage.GetGap(this);

    int Lines => (Items.Count + Columns - 1) / Columns;

    double UsualHeight => heights.Count > 0 ? heights.Values.Average() : 0;

    protected override Size MeasureOverride(Size availableSize)
    {
        if (width != availableSize.Width)
        {
            width = availableSize.Width;
            Columns = PageColumns.CountIn(width, Stage.GetGap(this));
            heights.Clear();
        }
        tops.Clear();
        var (top, usual) = (0.0, UsualHeight);
        for (var line = 0; line < Lines; line++)
        {
            var isKnown = heights.TryGetValue(line, out var height);
            if (!isKnown)
                height = usual;
            // Without a known height the first line gives one.
            if (usual == 0 || top + height >= inSight.Top && top <= inSight.Bottom || RowsOf(line).Any(HasFocus))
            {
                tops[line] = top;
                height = heights[line] = MeasureLine(line);
                usual = usual == 0 ? height : usual;
            }
            top += height;
        }
        foreach (var row in built.Keys.Where(row => !tops.ContainsKey(row / Columns)).ToList())
            Drop(row);
        return new Size(width, top);
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        foreach (var (row, container) in built)
            container.Arrange(new Rect(row % Columns * Step, tops[row / Columns], RowWidth, heights[row / Columns]));
        return finalSize;
    }

    protected override void OnItemsChanged(IReadOnlyList<object?> items, NotifyCollectionChangedEventArgs e)
    {
        base.OnItemsChanged(items, e);
        var firstChanged = e.Action switch
        {
            NotifyCollectionChangedAction.Add => e.NewStartingIndex,
            NotifyCollectionChangedAction.Remove => e.OldStartingIndex,
            _ => 0,
        };
        foreach (var row in built.Keys.Where(row => row >= firstChanged).ToList())
            Drop(row);
        InvalidateMeasure();
    }

    protected override Control? ScrollIntoView(int index)
    {
        if (index < 0 || index >= Items.Count)
            return null;
        if (!built.ContainsKey(index))
        {
            var line = index / Columns;
            var top = Enumerable.Range(0, line).Sum(above => heights.GetValueOrDefault(above, UsualHeight));
            this.BringIntoView(new Rect(index % Columns * Step, top, RowWidth, heights.GetValueOrDefault(line, UsualHeight)));
            UpdateLayout();
        }
        var container = ContainerFromIndex(index);
        container?.BringIntoView();
        return container;
    }

    protected override Control? ContainerFromIndex(int index) => built.GetValueOrDefault(index);

    protected override int IndexFromContainer(Control container) => built.FirstOrDefault(row => row.Value == container, new(-1, container)).Key;

    protected override IEnumerable<Control>? GetRealizedContainers() => built.Values;

    /// <summary>The stage moves the focus itself.</summary>
    protected override IInputElement? GetControl(NavigationDirection direction, IInputElement? from, bool wrap) => null;

    double RowWidth => width - Step * (Columns - 1);

    IEnumerable<int> RowsOf(int line) => Enumerable.Range(line * Columns, Math.Min(Columns, Items.Count - line * Columns));

    /// <summary>A focused row stays when it is scrolled out of sight.</summary>
    bool HasFocus(int row) => built.TryGetValue(row, out var container) && container.IsKeyboardFocusWithin;

    double MeasureLine(int line)
    {
        var height = 0.0;
        foreach (var row in RowsOf(line))
        {
            var container = built.GetValueOrDefault(row) ?? Build(row);
            container.Measure(new Size(RowWidth, double.PositiveInfinity));
            height = Math.Max(height, container.DesiredSize.Height);
        }
        return height;
    }

    Control Build(int row)
    {
        var (item, generator) = (Items[row], ItemContainerGenerator!);
        var container = generator.NeedsContainer(item, row, out var kind) ? generator.CreateContainer(item, row, kind) : (Control)item!;
        built[row] = container;
        generator.PrepareItemContainer(container, item, row);
        AddInternalChild(container);
        generator.ItemContainerPrepared(container, item, row);
        return container;
    }

    void Drop(int row)
    {
        built.Remove(row, out var container);
        ItemContainerGenerator!.ClearItemContainer(container!);
        RemoveInternalChild(container!);
    }
}
