using Avalonia;
using Avalonia.Media;
using Avalonia.Platform;
using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;
using SkiaSharp;

namespace Mochuan.Client.Ui.Board;

/// <summary>
/// Draws in whole pixels of the screen, whatever the scale of the window: finished pictures are copied without being scaled.
/// </summary>
/// <param name="bounds">All that is drawn, in the control's units, shadows included.</param>
abstract class PixelDrawing(Rect bounds, BoardPictures pictures) : ICustomDrawOperation
{
    public Rect Bounds => bounds;

    protected BoardPictures Pictures => pictures;

    public virtual bool HitTest(Point point) => false;

    public bool Equals(ICustomDrawOperation? other) => ReferenceEquals(this, other);

    public void Dispose() { }

    public void Render(ImmediateDrawingContext context)
    {
        if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } skia) return;
        using var lease = skia.Lease();
        var canvas = lease.SkCanvas;
        var matrix = canvas.TotalMatrix;
        int saved = canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateTranslation(MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
        if (lease.CurrentOpacity < 1)
        {
            using var fade = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(lease.CurrentOpacity * 255)) };
            canvas.SaveLayer(fade);
        }
        lock (pictures) Draw(canvas, matrix.ScaleX);
        canvas.RestoreToCount(saved);
    }

    /// <param name="canvas">Its unit is a pixel, its origin the control's upper left corner.</param>
    /// <param name="scale">Pixels in one unit of the control.</param>
    protected abstract void Draw(SKCanvas canvas, float scale);
}
