using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;

namespace Mochuan.Client.Ui.Board;

/// <summary>
/// Draws in whole pixels of the screen, whatever the scale of the stage: finished pictures are copied without being scaled.
/// Only a control that is growing or shrinking on the stage has its pictures stretched for a while.
/// </summary>
/// <param name="control">Whose picture this is.</param>
/// <param name="bounds">All that is drawn, in the control's units, shadows included.</param>
abstract class PixelDrawing(Visual control, Rect bounds) : ICustomDrawOperation
{
    readonly float scale = (float)Stage.GetScale(control);
    readonly BoardPictures pictures = World.Current.Single<BoardPictures>();

    public Rect Bounds => bounds;

    public bool HitTest(Point point) => false;

    public bool Equals(ICustomDrawOperation? other) => ReferenceEquals(this, other);

    public void Dispose() { }

    public void Render(ImmediateDrawingContext context)
    {
        if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } skia)
            return;
        using var lease = skia.Lease();
        var canvas = lease.SkCanvas;
        var matrix = canvas.TotalMatrix;
        var stretch = matrix.ScaleX / scale;
        var saved = canvas.Save();
        if (lease.CurrentOpacity < 1)
        {
            using var fade = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(lease.CurrentOpacity * 255)) };
            // Without bounds every stone and small board would blend a layer as large as the window.
            canvas.SaveLayer(bounds.Inflate(1).ToSKRect(), fade);
        }
        canvas.SetMatrix(Math.Abs(stretch - 1) < .001f
            ? SKMatrix.CreateTranslation(MathF.Round(matrix.TransX), MathF.Round(matrix.TransY))
            : SKMatrix.CreateScaleTranslation(stretch, stretch, matrix.TransX, matrix.TransY));
        lock (pictures)
            Draw(canvas, scale, pictures);
        canvas.RestoreToCount(saved);
    }

    /// <param name="canvas">Its unit is a pixel, its origin the control's upper left corner.</param>
    /// <param name="scale">Pixels in one unit of the control.</param>
    /// <param name="pictures">Where finished pictures are kept.</param>
    protected abstract void Draw(SKCanvas canvas, float scale, BoardPictures pictures);
}
