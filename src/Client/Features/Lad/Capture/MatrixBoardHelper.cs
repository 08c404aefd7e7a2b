using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Lad;

/// <summary>Draws problems as small PNG pictures, off screen and in a room of their own.</summary>
public sealed partial class MatrixBoardHelper
{
    const int Side = 128, MostKept = 256;

    readonly MartixImageCache cache = new();

    /// <summary>Null for a text that is no problem.</summary>
    public byte[]? Thumbnail(string sgf)
    {
        if (cache.HasTexture2DInPool(sgf))
            return cache.GetTexture2DFromPool(sgf);
        var view = new MiniBoard { Width = Side, Height = Side };
        if (!new MatrixBoard(view).InitBoard(sgf))
            return null;
        view.Measure(new Size(Side, Side));
        view.Arrange(new Rect(0, 0, Side, Side));
        using var picture = TextureUtility.Capture(view, scale: 1)!;
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        cache.ForceGC(MostKept);
        cache.AddTexture2DToPool(sgf, png.ToArray());
        return cache.GetTexture2DFromPool(sgf);
    }
}
