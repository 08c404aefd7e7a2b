using Avalonia.Controls.Shapes;
using static Mochuan.Client.Ui.ChartInk;

namespace Mochuan.Client.Ui;

/// <summary>Strengths side by side: a web with a stone on each axis, clockwise from the top, and the names around it.</summary>
public sealed class Radar : Canvas
{
    const double Radius = 172, StoneRadius = 9, LabelWidth = 132, LabelHeight = 72, LabelGap = 28;
    const int Rings = 4, UsualAxes = 6;

    public Radar()
    {
        (Width, Height) = (2 * (Radius + LabelWidth), 2 * (Radius + 60));
        Show([]);
    }

    /// <summary>Without axes the web is empty.</summary>
    /// <param name="rival">The reaches of somebody to compare with, drawn in white stones.</param>
    public void Show(IReadOnlyList<RadarAxis> axes, IReadOnlyList<double>? rival = null)
    {
        Children.Clear();
        var corners = Enumerable.Range(0, axes.Count > 0 ? axes.Count : UsualAxes).ToList();
        for (var ring = Rings; ring > 0; ring--)
        {
            Point[] points = [.. corners.Select(i => At(i, (double)ring / Rings))];
            Add(points, ring == Rings ? Token("paper") : null, ring == Rings ? "line-strong" : "line", 1);
        }
        foreach (var i in corners)
            Add([At(i, 0), At(i, 1)], null, "line", 1);
        Point[] rivals = [.. (rival ?? []).Select((reach, i) => At(i, Math.Clamp(reach, 0, 1)))];
        Add(rivals, null, "ink-4", 1.5);
        foreach (var point in rivals)
            Place(new Stone { Radius = StoneRadius, Color = 2 }, point - new Point(StoneRadius, StoneRadius));
        Point[] stones = [.. axes.Select((axis, i) => At(i, Math.Clamp(axis.Reach, 0, 1)))];
        Add(stones, Token("river", 0.14), "river", 2.5);
        foreach (var (i, axis) in axes.Index())
        {
            Place(new Stone { Radius = StoneRadius }, stones[i] - new Point(StoneRadius, StoneRadius));
            AddLabel(axis, At(i, 1));
        }

        Point At(int corner, double reach)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * corner / corners.Count);
            return new Point(Width / 2 + sin * reach * Radius, Height / 2 - cos * reach * Radius);
        }
    }

    void Add(Point[] points, IBrush? fill, string stroke, double width) => Children.Add(
        new Polygon { Points = points, Fill = fill, Stroke = Token(stroke), StrokeThickness = width, StrokeJoin = PenLineJoin.Round });

    /// <summary>Above and below the web a label is one line; beside it, two.</summary>
    void AddLabel(RadarAxis axis, Point corner)
    {
        var side = Math.Sign(Math.Round(corner.X - Width / 2));
        var align = side < 0 ? TextAlignment.Right : TextAlignment.Left;
        var name = new FitText { Text = axis.Name, FontSize = 24, Foreground = Token("ink-3"), TextTrimming = TextTrimming.CharacterEllipsis };
        var grade = new TextBlock { Text = axis.Grade, Classes = { "title-s" } };
        (name.TextAlignment, grade.TextAlignment, name.VerticalAlignment) = (align, align, VerticalAlignment.Center);
        var label = new StackPanel { Children = { name, grade }, VerticalAlignment = VerticalAlignment.Center };
        if (side != 0)
        {
            label.Width = LabelWidth;
            Place(label, new Point(side < 0 ? corner.X - LabelGap - LabelWidth : corner.X + LabelGap, corner.Y - LabelHeight / 2));
            return;
        }
        (label.Orientation, label.Spacing, label.HorizontalAlignment) = (Orientation.Horizontal, 8, HorizontalAlignment.Center);
        Place(new Panel { Width = Width, Height = LabelHeight, Children = { label } }, new Point(0, corner.Y < Height / 2 ? corner.Y - LabelHeight : corner.Y));
    }

    void Place(Control part, Point at)
    {
        SetLeft(part, at.X);
        SetTop(part, at.Y);
        Children.Add(part);
    }
}
