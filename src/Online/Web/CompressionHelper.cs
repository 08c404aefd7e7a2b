using System.IO.Compression;

namespace Mochuan.Online;

/// <summary>Packs log files as the service's collector takes them: gzip with a fixed time in the header.</summary>
public static class CompressionHelper
{
    const int TimeInHeader = 4;

    static ReadOnlySpan<byte> FixedTime => [0x19, 0x86, 0x02, 0x20];

    /// <summary>Header, an empty block, checksum and length. <see cref="GZipStream"/> writes nothing for empty input.</summary>
    static ReadOnlySpan<byte> EmptyMember => [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 0xFF, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>No bytes for a null stream.</summary>
    public static byte[] Compress(Stream? stream)
    {
        if (stream is null)
            return [];
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            stream.CopyTo(gzip);
        var bytes = packed.Length > 0 ? packed.ToArray() : EmptyMember.ToArray();
        FixedTime.CopyTo(bytes.AsSpan(TimeInHeader));
        return bytes;
    }
}
