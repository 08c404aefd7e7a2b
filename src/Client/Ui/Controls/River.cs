namespace Mochuan.Client.Ui;

/// <summary>The background of screens without a game: ink lines that flow around stones.</summary>
public sealed class River : Control
{
    const double DriftPerSecond = 0.05, SecondsPerPicture = 0.1;

    public static readonly StyledProperty<string> CourseProperty = AvaloniaProperty.Register<River, string>(nameof(Course), "");

    public static readonly StyledProperty<double> PhaseProperty = AvaloniaProperty.Register<River, double>(nameof(Phase));

    Drawing? drawn;
    double notDrawn;
    StageLayer? layer;

    static River() => AffectsRender<River>(CourseProperty, PhaseProperty, Stage.ScaleProperty, Stage.UnitsWideProperty, Stage.IsResizingProperty);

    /// <summary>The name of one of the <see cref="RiverCourse"/>s.</summary>
    public string Course
    {
        get => GetValue(CourseProperty);
        set => SetValue(CourseProperty, value);
    }

    /// <summary>It runs from edge to edge of the stage, not only of the page.</summary>
    public bool IsAcross { get; set; }

    /// <summary>From where to where it is not seen; it fades out before.</summary>
    internal (double From, double To)[] Shores
    {
        get;
        set
        {
            if (field.SequenceEqual(value))
                return;
            field = value;
            InvalidateVisual();
        }
    } = [];

    /// <summary>How far the bends have moved on.</summary>
    public double Phase
    {
        get => GetValue(PhaseProperty);
        set => SetValue(PhaseProperty, value);
    }

    /// <summary>
    /// Animates the lines while the window is in use; a screen calls it in every frame.
    /// It is slow enough to be redrawn in few of them.
    /// </summary>
    public void Drift(double seconds)
    {
        notDrawn += TopLevel.GetTopLevel(this) is Window { IsActive: true } && !Stage.GetIsCalm(this) ? seconds : 0;
        if (notDrawn < SecondsPerPicture)
            return;
        Phase += notDrawn * DriftPerSecond;
        notDrawn = 0;
    }

    public override void Render(DrawingContext context)
    {
        if (!RiverCourse.ByName.TryGetValue(Course, out var course))
            return;
        var drawing = new Drawing(this, course);
        if (!Stage.GetIsResizing(this) || drawn?.HasShoresOf(drawing) != true)
            drawn = drawing;
        // The river's former picture keeps to the page.
        using (context.PushTransform(Matrix.CreateTranslation(drawing.Bank - drawn.Bank, 0)))
            context.Custom(drawn);
    }

    /// <summary>A page lies in the middle of the stage.</summary>
    protected override void ArrangeCore(Rect finalRect)
    {
        var overhang = IsAcross ? Math.Max(0, Stage.GetUnitsWide(this) - finalRect.Width) / 2 : 0;
        base.ArrangeCore(finalRect.Inflate(new Thickness(overhang, 0)));
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        if (!IsAcross)
            return;
        layer = this.FindAncestorOfType<StageLayer>();
        layer?.Rivers.Add(this);
        // A template cuts off what lies outside it.
        foreach (var ancestor in this.GetVisualAncestors().TakeWhile(ancestor => ancestor != layer))
            ancestor.ClipToBounds = false;
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        layer?.Rivers.Remove(this);
        base.OnDetachedFromVisualTree(e);
    }

    sealed class Drawing(River river, RiverCourse course) : PixelDrawing(river, new Rect(river.Bounds.Size))
    {
        const float LineWidth = 1.15f, WidestHairline = 1.5f, Step = 12, Overhang = 24;

        readonly string name = river.Course;
        readonly Size size = river.Bounds.Size;
        readonly float phase = (float)river.Phase;
        readonly bool hasMargins = Stage.GetUnitsWide(river) > river.Bounds.Width + Overhang;
        readonly (double From, double To)[] shores = river.Shores;
        readonly RiverCourse course = river.IsAcross ? course.OnStage((float)river.Bounds.Width) : course;

        /// <summary>The page's left edge, or the middle where the river touches none.</summary>
        public double Bank => shores is [var first, ..] ? first.From : size.Width / 2;

        /// <summary>They lie at the same distances from each other.</summary>
        public bool HasShoresOf(Drawing other) => FromBank.SequenceEqual(other.FromBank);

        IEnumerable<(double From, double To)> FromBank => shores.Select(shore => (Math.Round(shore.From - Bank), Math.Round(shore.To - Bank)));

        /// <summary>What lies between the shores.</summary>
        IEnumerable<(float From, float To)> Waters => shores.Select(shore => (float)shore.To).Prepend(0)
            .Zip(shores.Select(shore => (float)shore.From).Append(Width)).Where(water => water.First < water.Second);

        float Length => course.IsUpright ? Height : Width;

        float Width => (float)size.Width;

        float Height => (float)size.Height;

        protected override void Draw(SKCanvas canvas, float scale, BoardPictures pictures)
        {
            canvas.ClipRect(new SKRect(0, 0, Width * scale, Height * scale));
            var key = (name, size, scale, hasMargins, string.Join(' ', shores));
            // A drifting river never looks the same again.
            if (phase != 0)
                DrawLines(canvas, scale, pictures.Get((nameof(Ink), key), () => Ink(scale)));
            else if (course.FillsStage)
            {
                using var ink = new SKPaint { Color = course.Ink };
                var lines = pictures.Get((nameof(River), key), () => StillLines(scale)).Image;
                // To draw all of it would take longer than the page: most is faded out.
                foreach (var (from, to) in Waters)
                {
                    canvas.Save();
                    canvas.ClipRect(new SKRect(MathF.Floor(from * scale), course.FirstSeen * Height * scale, MathF.Ceiling(to * scale), Height * scale));
                    canvas.DrawImage(lines, 0, 0, ink);
                    canvas.Restore();
                }
            }
            else
                canvas.DrawImage(pictures.Get((nameof(River), key), () => StillLines(scale)).Image, 0, 0);
            foreach (var (x, y, radius, color) in course.Stones)
                StoneArt.DrawOnPaper(canvas, color, new SKPoint(x, y), radius, scale, pictures);
        }

        Finished StillLines(float scale)
        {
            using var surface = Surface(Width * scale, Height * scale);
            using var faded = Ink(scale);
            DrawLines(surface.Canvas, scale, faded);
            return new Finished(surface.Snapshot());
        }

        void DrawLines(SKCanvas canvas, float scale, Finished faded)
        {
            canvas.Save();
            canvas.Scale(scale);
            // Lines of about a pixel are drawn as hairlines, somewhat stronger or fainter: a wide pen costs five times as much.
            var isHairline = LineWidth * scale < WidestHairline;
            var ink = isHairline ? LineWidth * scale : 1;
            using var shader = faded.Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKMatrix.CreateScale(1 / scale, 1 / scale));
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = isHairline ? 0 : LineWidth, Shader = shader };
            var (first, last) = course.Heights;
            for (var i = 0; i < course.Lines; i++)
            {
                var swell = MathF.Pow(MathF.Abs(MathF.Sin(course.Turn * i)), 3);
                paint.Color = SKColors.Black.WithAlpha((byte)(255 * ink * (course.Alpha + course.Swell * swell)));
                using var line = Line(first + (last - first) * i / (course.Lines - 1));
                canvas.DrawPath(line, paint);
            }
            canvas.Restore();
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

        /// <summary>As large as the stage, a picture is kept without colours: in a quarter of the memory.</summary>
        SKSurface Surface(float width, float height) => course.FillsStage
            ? SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(width), (int)MathF.Ceiling(height), SKColorType.Alpha8))
            : Surfaces.Create(width, height);

        /// <summary>The ink of the whole area, as strong as the lines may be there. Drawn once, since gradients cost more than all the lines.</summary>
        Finished Ink(float scale)
        {
            var (width, height) = (Width * scale, Height * scale);
            using var surface = Surface(width, height);
            surface.Canvas.Clear(course.Ink);
            foreach (var (from, to, stops) in course.FadesAt(Width, hasMargins, shores))
            {
                using var gradient = SKShader.CreateLinearGradient(
                    new SKPoint(from.X * width, from.Y * height), new SKPoint(to.X * width, to.Y * height),
                    [.. stops.Select(stop => SKColors.Black.WithAlpha((byte)(stop.Alpha * 255)))],
                    [.. stops.Select(stop => stop.At)], SKShaderTileMode.Clamp);
                using var paint = new SKPaint { Shader = gradient, BlendMode = SKBlendMode.DstIn };
                surface.Canvas.DrawPaint(paint);
            }
            return new Finished(surface.Snapshot());
        }
    }

    sealed record Finished(SKImage Image) : IBoardArt
    {
        public int Pixels => Image.Width * Image.Height * Image.Info.BytesPerPixel / 4;

        public void Dispose() => Image.Dispose();
    }
}
