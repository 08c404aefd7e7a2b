namespace Mochuan.Client.Features.Share;

/// <summary>The small picture that Parlo wants beside a shared one.</summary>
public static class ParloThumb
{
    public const int ParloThumbMaxBytes = 32768;

    static readonly int[] FirstQualities = [75, 65, 55, 45, 35, 25], LaterQualities = [60, 50, 40, 30];

    /// <summary>The sides in pixels and the JPEG qualities, in the order in which they are tried.</summary>
    static readonly (int Side, int[] Qualities)[] Attempts =
        [(150, FirstQualities), (130, LaterQualities), (110, LaterQualities), (90, LaterQualities), (70, LaterQualities), (64, LaterQualities)];

    /// <summary>The thumbnail given, or else the picture, shrunk until it fits. Bytes that are no picture come back as they are.</summary>
    public static byte[] BuildParloThumb(byte[] picture, byte[]? thumbnail = null)
    {
        var result = thumbnail is { Length: > 0 } ? thumbnail : picture;
        using var source = result.Length > ParloThumbMaxBytes ? TextureUtility.Decode(result) : null;
        if (source is null)
            return result;
        foreach (var (side, qualities) in Attempts)
        {
            using var scaled = TextureUtility.ScaleBilinear(source, side, side)!;
            foreach (var quality in qualities)
            {
                result = TextureUtility.EncodeJpg(scaled, quality);
                if (result.Length <= ParloThumbMaxBytes)
                    return result;
            }
        }
        return result;
    }
}
