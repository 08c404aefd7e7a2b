namespace Mochuan.Client.Ui;

/// <summary>Tells the kind of a picture by its first bytes.</summary>
public static class ImageTypeHelper
{
    public enum ImageType
    {
        Null,
        Png,
        Jpg,
        Gif,
        Bmp,
    }

    public static ImageType GetImageType(ReadOnlySpan<byte> bytes) => bytes switch
    {
        { Length: < 8 } => ImageType.Null,
        [0x89, ..] when bytes[1..].StartsWith("PNG\r\n\u001a\n"u8) => ImageType.Png,
        [0xFF, 0xD8, ..] => ImageType.Jpg,
        _ when bytes.StartsWith("GIF87a"u8) || bytes.StartsWith("GIF89a"u8) => ImageType.Gif,
        _ when bytes.StartsWith("BM"u8) => ImageType.Bmp,
        _ => ImageType.Null,
    };
}
