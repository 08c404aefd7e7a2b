namespace Mochuan.Client.Ui.Board;

/// <summary>A single stone lying on paper, as beside a player's name.</summary>
public sealed class Stone : Control
{
    public static readonly StyledProperty<int> ColorProperty = AvaloniaProperty.Register<Stone, int>(nameof(Color), 1);

    public static readonly StyledProperty<double> RadiusProperty = AvaloniaProperty.Register<Stone, double>(nameof(Radius), 11);

    static Stone()
    {
        AffectsRender<Stone>(ColorProperty, RadiusProperty, Stage.ScaleProperty);
        AffectsMeasure<Stone>(RadiusProperty);
    }

    /// <summary>0 none, 1 black, 2 white.</summary>
    public int Color
    {
        get => GetValue(ColorProperty);
        set => SetValue(ColorProperty, value);
    }

    public double Radius
    {
        get => GetValue(RadiusProperty);
        set => SetValue(RadiusProperty, value);
    }

    protected override Size MeasureOverride(Size availableSize) => new(Radius * 2, Radius * 2);

    public override void Render(DrawingContext context)
    {
        if (Color is 1 or 2)
            context.Custom(new Drawing(this));
    }

    sealed class Drawing(Stone stone) : PixelDrawing(stone, new Rect(stone.Bounds.Size).Inflate(stone.Radius))
    {
        readonly SKPoint centre = new((float)stone.Bounds.Width / 2, (float)stone.Bounds.Height / 2);
        readonly int color = stone.Color;
        readonly float radius = (float)stone.Radius;

        protected override void Draw(SKCanvas canvas, float scale, BoardPictures pictures) =>
            StoneArt.DrawOnPaper(canvas, color, centre, radius, scale, pictures);
    }
}
