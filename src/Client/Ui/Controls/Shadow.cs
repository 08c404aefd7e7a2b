using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;

namespace Mochuan.Client.Ui;

/// <summary>The soft shadows of a border: Shadow.Cast takes what BoxShadow does, and looks the same.</summary>
/// <remarks>BoxShadow blurs a picture of the whole border in every frame. This blurs only its corners, which Skia keeps and stretches.</remarks>
public sealed class Shadow : Visual
{
    public static readonly AttachedProperty<BoxShadows> CastProperty = AvaloniaProperty.RegisterAttached<Shadow, Border, BoxShadows>("Cast");

    readonly Border border;

    static Shadow() => CastProperty.Changed.AddClassHandler<Border>((border, _) =>
    {
        // A border has room for one child, and its own drawing cannot be replaced: the shadow joins its visual children directly.
        var parts = (IList<Visual>)border.GetVisualChildren();
        if (!parts.OfType<Shadow>().Any())
            parts.Insert(0, new Shadow(border));
    });

    Shadow(Border border)
    {
        this.border = border;
        Bounds = new Rect(border.Bounds.Size);
        border.PropertyChanged += (_, change) =>
        {
            if (change.Property != CastProperty && change.Property != BoundsProperty && change.Property != Border.CornerRadiusProperty)
                return;
            Bounds = new Rect(border.Bounds.Size);
            InvalidateVisual();
        };
    }

    public static BoxShadows GetCast(Border border) => border.GetValue(CastProperty);

    public static void SetCast(Border border, BoxShadows shadows) => border.SetValue(CastProperty, shadows);

    public override void Render(DrawingContext context)
    {
        if (GetCast(border) is { Count: > 0 } shadows && Bounds is { Width: > 0, Height: > 0 })
            context.Custom(new Drawing(new RoundedRect(Bounds, border.CornerRadius), shadows));
    }

    sealed class Drawing(RoundedRect box, BoxShadows shadows) : ICustomDrawOperation
    {
        public Rect Bounds { get; } = shadows.TransformBounds(box.Rect);

        public bool HitTest(Point point) => false;

        public bool Equals(ICustomDrawOperation? other) => ReferenceEquals(this, other);

        public void Dispose() { }

        public void Render(ImmediateDrawingContext context)
        {
            if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } skia)
                return;
            using var lease = skia.Lease();
            var canvas = lease.SkCanvas;
            using var outline = box.ToSKRoundRect();
            canvas.Save();
            canvas.ClipRoundRect(outline, SKClipOperation.Difference, antialias: true);
            foreach (var shadow in shadows)
            {
                using var shape = new SKRoundRect(outline);
                shape.Inflate((float)shadow.Spread, (float)shadow.Spread);
                shape.Offset((float)shadow.OffsetX, (float)shadow.OffsetY);
                using var blur = shadow.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Sigma(shadow.Blur)) : null;
                var color = shadow.Color.ToSKColor().WithAlpha((byte)(shadow.Color.A * lease.CurrentOpacity));
                using var paint = new SKPaint { IsAntialias = true, Color = color, MaskFilter = blur };
                canvas.DrawRoundRect(shape, paint);
            }
            canvas.Restore();
        }

        /// <summary>As the toolkit converts the radius of a BoxShadow.</summary>
        static float Sigma(double radius) => 0.288675f * (float)radius + 0.5f;
    }
}
