namespace Mochuan.Client.Ui;

/// <summary>What it takes to share a part of the screen as a picture.</summary>
public static class CommonExtension
{
    /// <summary>The pixels of the window that the area covers, counted from the top left; none while it is not shown.</summary>
    public static PixelRect GetScreenRect(this Visual shareArea)
    {
        if (TopLevel.GetTopLevel(shareArea) is not { } window || shareArea.TransformToVisual(window) is not { } toWindow)
            return default;
        var covered = new Rect(shareArea.Bounds.Size).TransformToAABB(toWindow).Intersect(new Rect(window.ClientSize));
        return PixelRect.FromRect(covered, window.RenderScaling);
    }

    /// <summary>A copy of another size, such as a thumbnail. The caller disposes of it.</summary>
    public static Bitmap SizeTextureBilinear(this Bitmap picture, Size size)
    {
        var resized = new RenderTargetBitmap(PixelSize.FromSize(size, 1));
        using var drawing = resized.CreateDrawingContext();
        drawing.DrawImage(picture, new Rect(resized.Size));
        return resized;
    }
}
