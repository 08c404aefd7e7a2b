using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using SkiaSharp;

namespace Mochuan.Client.Ui.Board;

/// <summary>A single stone lying on paper, as beside a player's name.</summary>
public sealed class Stone : Control
{
    public static readonly StyledProperty<int> ColorProperty = AvaloniaProperty.Register<Stone, int>(nameof(Color), 1);

    public static readonly StyledProperty<double> RadiusProperty = AvaloniaProperty.Register<Stone, double>(nameof(Radius), 11);

    static Stone()
    {
        AffectsRender<Stone>(ColorProperty, RadiusProperty);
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
            context.Custom(new Drawing(Bounds.Size, Color, (float)Radius, World.Current.Single<BoardPictures>()));
    }

    sealed class Drawing(Size size, int color, float radius, BoardPictures pictures) : PixelDrawing(new Rect(size).Inflate(radius), pictures)
    {
        protected override void Draw(SKCanvas canvas, float scale)
        {
            var stone = Pictures.Get((nameof(Stone), color, radius * scale), () =>
                new StoneArt(StoneSkin.Default(color), radius * scale, centre: 0, onBoard: false, rim: color == 2 ? scale : 0));
            var centre = new SKPoint(MathF.Round((float)size.Width / 2 * scale), MathF.Round((float)size.Height / 2 * scale));
            stone.DrawShadow(canvas, centre);
            stone.DrawBody(canvas, centre);
        }
    }
}
