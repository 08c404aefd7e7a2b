using QRCoder;

namespace Mochuan.Client.Features.Share;

/// <summary>Pictures of QR codes, with a margin of one module. The caller disposes of them.</summary>
public static partial class QRCodeWrapper
{
    /// <summary>The encoder leaves four modules free on each side.</summary>
    const int SurplusMargin = 3;

    /// <summary>Black on white, ready for an Image.</summary>
    public static Bitmap GenerateQRCode(string text, int size = 400)
    {
        using var code = Paint(text, size, QRCodeGenerator.ECCLevel.L, SKColors.Black, isMirrored: false);
        using var png = code.Encode(SKEncodedImageFormat.Png, 100);
        return new Bitmap(png.AsStream());
    }

    /// <summary>Modules are whole pixels, so a long text may need more than the size asked for.</summary>
    static SKBitmap Paint(string text, int size, QRCodeGenerator.ECCLevel level, SKColor color, bool isMirrored)
    {
        using var code = QRCodeGenerator.GenerateQrCode(text, level, forceUtf8: true);
        var modules = code.ModuleMatrix.Count - 2 * SurplusMargin;
        size = Math.Max(size, modules);
        var (pixels, start) = (size / modules, size % modules / 2);
        var picture = new SKBitmap(size, size);
        picture.Erase(SKColors.White);
        for (var row = 0; row < modules; row++)
            for (var column = 0; column < modules; column++)
            {
                var (x, y) = isMirrored ? (row, column) : (column, row);
                if (code.ModuleMatrix[row + SurplusMargin][column + SurplusMargin])
                    picture.Erase(color, SKRectI.Create(start + x * pixels, start + y * pixels, pixels, pixels));
            }
        return picture;
    }
}
