using QRCoder;

namespace Mochuan.Client.Features.Share;

public static partial class QRCodeWrapper
{
    /// <summary>The coloured form is mirrored about its diagonal. An icon lies unscaled over its middle.</summary>
    public static SKBitmap GenerateQRCode(string text, SKColor color, SKBitmap? icon = null, int size = 256)
    {
        var code = Paint(text, size, QRCodeGenerator.ECCLevel.M, color, isMirrored: true);
        using var canvas = new SKCanvas(code);
        if (icon is not null)
            canvas.DrawBitmap(icon, code.Width / 2 - icon.Width / 2, code.Height / 2 - icon.Height / 2);
        return code;
    }
}
