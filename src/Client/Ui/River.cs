using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Mochuan.Client.Ui.Board;
using SkiaSharp;

namespace Mochuan.Client.Ui;

/// <summary>Ink lines that part around stones, on the screens where nobody is thinking.</summary>
public sealed class River : Control
{
    const double DriftPerSecond = 0.05, PicturesPerSecond = 15;

    public static readonly StyledProperty<string> CourseProperty = AvaloniaProperty.Register<River, string>(nameof(Course), "");

    public static readonly StyledProperty<double> PhaseProperty = AvaloniaProperty.Register<River, double>(nameof(Phase));

    static River() => AffectsRender<River>(CourseProperty, PhaseProperty, Stage.ScaleProperty);

    /// <summary>The name of one of the <see cref="RiverCourse"/>s.</summary>
    public string Course
    {
        get => GetValue(CourseProperty);
        set => SetValue(CourseProperty, value);
    }

    /// <summary>How far the bends have moved on.</summary>
    public double Phase
    {
        get => GetValue(PhaseProperty);
        set => SetValue(PhaseProperty, value);
    }

    /// <summary>Lets the river flow; a screen calls it in every frame. It is slow enough to be drawn in few of them.</summary>
    public void Drift(double seconds) => Phase = Math.Floor(seconds * PicturesPerSecond) / PicturesPerSecond * DriftPerSecond;

    public override void Render(DrawingContext context)
    {
        if (RiverCourse.ByName.TryGetValue(Course, out var course))
            context.Custom(new Drawing(this, course));
    }

    sealed class Drawing(River river, RiverCourse course) : PixelDrawing(river, new Rect(river.Bounds.Size))
    {
        const float LineWidth = 1.15f, Step = 12, Overhang = 24;

        readonly Size size = river.Bounds.Size;
        readonly float phase = (float)river.Phase;

        float Length => course.IsUpright ? Height : Width;

        float Width => (float)size.Width;

        float Height => (float)size.Height;

        protected override void Draw(SKCanvas canvas, float scale, BoardPictures pictures)
        {
            canvas.ClipRect(new SKRect(0, 0, Width * scale, Height * scale));
            canvas.SaveLayer();
            canvas.Scale(scale);
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = LineWidth };
            var (first, last) = course.Heights;
            for (var i = 0; i < course.Lines; i++)
            {
                var swell = MathF.Pow(MathF.Abs(MathF.Sin(course.Turn * i)), 3);
                paint.Color = course.Ink.WithAlpha((byte)(255 * (course.Alpha + course.Swell * swell)));
                using var line = Line(first + (last - first) * i / (course.Lines - 1));
                canvas.DrawPath(line, paint);
            }
            foreach (var (from, to, stops) in course.Fades)
                Fade(canvas, new SKPoint(from.X * Width, from.Y * Height), new SKPoint(to.X * Width, to.Y * Height), stops);
            canvas.Restore();

            foreach (var (x, y, radius, color) in course.Stones)
                StoneArt.DrawOnPaper(canvas, color, new SKPoint(x, y), radius, scale, pictures);
        }

        /// <summary>A smooth curve through a point every few units.</summary>
        SKPath Line(float height)
        {
            var points = new List<SKPoint>();
            var across = course.Line(height, phase);
            for (var along = -Overhang; along <= Length + Overhang + Step; along += Step)
            {
                points.Add(course.IsUpright ? new SKPoint(across(along), along) : new SKPoint(along, across(along)));
            }
            var line = new SKPath();
            line.MoveTo(points[1]);
            for (var i = 1; i + 2 < points.Count; i++)
            {
                var (before, from, to, after) = (points[i - 1], points[i], points[i + 1], points[i + 2]);
                line.CubicTo(
                    from.X + (to.X - before.X) / 6, from.Y + (to.Y - before.Y) / 6,
                    to.X - (after.X - from.X) / 6, to.Y - (after.Y - from.Y) / 6,
                    to.X, to.Y);
            }
            return line;
        }

        /// <summary>Keeps of what is drawn as much as the stops say.</summary>
        void Fade(SKCanvas canvas, SKPoint from, SKPoint to, (float At, float Alpha)[] stops)
        {
            using var gradient = SKShader.CreateLinearGradient(from, to,
                [.. stops.Select(stop => SKColors.Black.WithAlpha((byte)(stop.Alpha * 255)))], [.. stops.Select(stop => stop.At)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = gradient, BlendMode = SKBlendMode.DstIn };
            canvas.DrawRect(0, 0, Width, Height, paint);
        }
    }
}
