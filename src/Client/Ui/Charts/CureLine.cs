namespace Mochuan.Client.Ui;

/// <summary>
/// The win rate (red) and the score lead (blue) over the moves of a game, with a slider below.
/// A click, a drag or the wheel on the curves moves the slider too.
/// </summary>
public sealed partial class CureLine : DockPanel
{
    /// <summary>The middle of the slider's stone stays this far from the slider's ends.</summary>
    const double StoneRadius = 15;

    readonly CurePlot plot = new();
    readonly MoveSlider cureLineSlider = new() { Name = "cureLineSlider" };
    Template? legend;

    public CureLine()
    {
        SetDock(cureLineSlider, Dock.Bottom);
        Children.AddRange([cureLineSlider, plot]);
        cureLineSlider.ZIndex = 1;
        cureLineSlider.Margin = new Thickness(CurePlot.AxisRoom - StoneRadius, -8, CurePlot.AxisRoom - StoneRadius, 0);
        cureLineSlider.Moved += move => OnSliderEvent?.Invoke((double)move, EventArgs.Empty);
        cureLineSlider.ValueChanged += (_, _) => Refresh();
        plot.PointerPressed += Follow;
        plot.PointerMoved += Follow;
        plot.PointerWheelChanged += (_, e) => cureLineSlider.Turn(e);
        HasSlider = true;
    }

    /// <summary>The user has moved the slider; the sender is its new value, a double.</summary>
    public event EventHandler? OnSliderEvent;

    /// <summary>Reports show the curves alone, and leave mouse and wheel to their page.</summary>
    public bool HasSlider
    {
        get => cureLineSlider.IsVisible;
        set
        {
            cureLineSlider.IsVisible = plot.IsHitTestVisible = value;
            Refresh();
        }
    }

    /// <summary>Takes the legend, "ui://CommonRes/CureLegend", which a screen places where it has room.</summary>
    public void InitComponent(Template component) => legend = component;

    /// <summary>The values of h and w that stand for the whole height and width.</summary>
    public void InitialCureLimit(int heightLimitCount, int widthLimitCount)
    {
        plot.Limits = new Size(Math.Max(1, widthLimitCount), Math.Max(1, heightLimitCount));
        Refresh();
    }

    public void DrawRedLineRenderLine(IEnumerable<CurePoint> points)
    {
        plot.Red = [.. points];
        Refresh();
    }

    public void DrawBlueLineRenderLine(IEnumerable<CurePoint> points)
    {
        plot.Blue = [.. points];
        Refresh();
    }

    /// <summary>Names the two curves in the legend; an empty name is left out with its line.</summary>
    public void SetCureLineDesc(string rate, string scoreDifference)
    {
        if (legend is null)
            return;
        foreach (var (name, text) in new[] { ("winRate", rate), ("muCha", scoreDifference) })
        {
            legend.Say(name + "Desc", text);
            legend.Child<StackPanel>(name).IsVisible = text.Length > 0;
        }
    }

    public void InitCureLineSliderMaxValue(double maximum)
    {
        cureLineSlider.Show(cureLineSlider.Value, maximum);
        Refresh();
    }

    public void SetCureLineSliderValue(double value) => cureLineSlider.Show(value, cureLineSlider.Maximum);

    void Follow(object? sender, PointerEventArgs e)
    {
        if (!e.GetCurrentPoint(plot).Properties.IsLeftButtonPressed || plot.Area.Width <= 0)
            return;
        var share = Math.Clamp((e.GetPosition(plot).X - plot.Area.Left) / plot.Area.Width, 0, 1);
        cureLineSlider.Value = Math.Round(share * cureLineSlider.Maximum);
        cureLineSlider.Focus();
    }

    void Refresh()
    {
        plot.Shown = HasSlider && cureLineSlider.Maximum > 0 ? cureLineSlider.Value / cureLineSlider.Maximum : null;
        // With a slider the room for the score's figures stays, so that its stone does not jump when they come.
        plot.RightRoom = HasSlider || plot.Blue.Length > 0 ? CurePlot.AxisRoom : 0;
        plot.InvalidateVisual();
    }
}
