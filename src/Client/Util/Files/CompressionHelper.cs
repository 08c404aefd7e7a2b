using System.IO.Compression;

namespace Mochuan.Client.Util;

/// <summary>Packs log files as the service's collector takes them: gzip with a time of its own in the header.</summary>
public static class CompressionHelper
{
    const int TimeInHeader = 4;

    static ReadOnlySpan<byte> Mark => [0x19, 0x86, 0x02, 0x20];

    /// <summary>Without anything to pack, nothing.</summary>
    public static byte[] Compress(Stream? stream)
    {
        if (stream is null)
            return [];
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            stream.CopyTo(gzip);
        var bytes = packed.ToArray();
        if (bytes.Length > 0)
            Mark.CopyTo(bytes.AsSpan(TimeInHeader));
        return bytes;
    }
}
