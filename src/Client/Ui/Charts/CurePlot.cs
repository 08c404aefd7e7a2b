using static Mochuan.Client.Ui.ChartInk;

namespace Mochuan.Client.Ui;

/// <summary>Draws what a <see cref="CureLine"/> was given: the scale, the two curves and the line at the move shown.</summary>
public sealed class CurePlot : Control
{
    /// <summary>Beside the curves, for the figures of a scale.</summary>
    public const double AxisRoom = 48;

    const double EndRoom = 14, FigureGap = 12, DotRadius = 6, HeightForQuarters = 320, RedWidth = 3, BlueWidth = 2;

    /// <summary>The scale of the leads has room for the greatest: so many times the usual one.</summary>
    int leadScale = 1;

    public Size Limits { get; set; } = new(1, 100);

    public CurePoint[] Red { get; set; } = [];

    public CurePoint[] Blue
    {
        get;
        set
        {
            field = value;
            leadScale = Math.Max(1, value.Select(point => (Math.Abs(point.h - 50) + 49) / 50).DefaultIfEmpty().Max());
        }
    } = [];

    public (CurePoint[] Points, double Width)? Captured { get; set; }

    public bool ShowsRed { get; set; } = true;

    public double RightRoom { get; set; }

    /// <summary>Where the move shown lies, from 0 to 1.</summary>
    public double? Shown { get; set; }

    public Rect Area => new Rect(Bounds.Size).Deflate(new Thickness(AxisRoom, EndRoom, RightRoom, EndRoom));

    public override void Render(DrawingContext context)
    {
        // Hit testing needs something drawn over the whole area.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        DrawScale(context);
        var red = ShowsRed ? Red : [];
        using (context.PushClip(Area.Inflate(DotRadius)))
        {
            DrawWinRate(context, [.. red.Select(point => At(point))], RedWidth);
            if (Captured is var (points, width))
                DrawWinRate(context, [.. points.Select(point => At(point)).Select(at => at.WithY(Math.Clamp(at.Y, Area.Top, Area.Bottom)))], width);
            context.DrawLine(Blue.Select(AtLead), "score", BlueWidth);
        }
        if (Shown is { } shown)
        {
            var x = Area.Left + shown * Area.Width;
            context.DrawLine([new(x, Area.Top - 8), new(x, Bounds.Height)], "ink-3", 1.5);
        }
        DrawDots(context, Blue, AtLead, "score");
        DrawDots(context, red, At, "winrate");
    }

    Point At(CurePoint point) => At(point, point.h);

    Point AtLead(CurePoint point) => At(point, 50 + (point.h - 50.0) / leadScale);

    Point At(CurePoint point, double height) =>
        new(Area.Left + Area.Width * point.w / Limits.Width, Area.Bottom - Area.Height * height / Limits.Height);

    void DrawScale(DrawingContext context)
    {
        var step = Area.Height >= HeightForQuarters ? 25 : 50;
        for (var percent = 0; percent <= 100; percent += step)
        {
            var y = Area.Bottom - Area.Height * percent / 100;
            var pen = percent == 50 ? new Pen(Token("line-strong"), 1, new DashStyle([2, 4], 0)) : new Pen(Token("line"));
            context.DrawLine(pen, new Point(Area.Left, y), new Point(Area.Right, y));
            var rate = Figure(this, percent);
            context.DrawText(rate, new Point(Area.Left - FigureGap - rate.Width, y - rate.Height / 2));
            if (Blue.Length == 0)
                continue;
            var lead = Figure(this, UIHelper.Lead(OrlenCurves.MostLead) * leadScale * (percent - 50) / 50);
            context.DrawText(lead, new Point(Area.Right + FigureGap, y - rate.Height / 2));
        }
    }

    void DrawWinRate(DrawingContext context, Point[] line, double width)
    {
        if (line.Length == 0)
            return;
        context.DrawGeometry(Token("winrate", 0.07), null, new PolylineGeometry([line[0].WithY(Area.Bottom), .. line, line[^1].WithY(Area.Bottom)], true));
        context.DrawLine(line, "winrate", width);
    }

    void DrawDots(DrawingContext context, CurePoint[] curve, Func<CurePoint, Point> at, string token)
    {
        var shown = Shown is { } share ? (int)Math.Round(share * Limits.Width) : -1;
        foreach (var dot in curve.Where(point => point.showpoint || point.w == shown).Select(at).Where(Area.Inflate(1).Contains))
        {
            context.DrawEllipse(Token("paper"), null, dot, DotRadius + 2, DotRadius + 2);
            context.DrawEllipse(Token(token), null, dot, DotRadius, DotRadius);
        }
    }
}
