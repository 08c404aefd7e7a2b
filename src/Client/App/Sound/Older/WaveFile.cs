using System.Buffers.Binary;

namespace Mochuan.Client.App.Sound;

/// <summary>Reads a recorded sound: a WAV file with 8 or 16 bits, of any rate and number of channels.</summary>
public static class WaveFile
{
    const int HeadSize = 12, ChunkHeadSize = 8, FormatSize = 16, Pcm = 1;

    /// <summary>The samples as a <see cref="Voice"/> plays them; null for any other file.</summary>
    public static float[]? Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeadSize || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8))
            return null;
        var format = ReadOnlySpan<byte>.Empty;
        for (var rest = file[HeadSize..]; rest.Length >= ChunkHeadSize;)
        {
            var name = rest[..4];
            var size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            var chunk = rest[ChunkHeadSize..][..(int)Math.Min(size, rest.Length - ChunkHeadSize)];
            if (name.SequenceEqual("fmt "u8))
                format = chunk;
            else if (name.SequenceEqual("data"u8))
                return format.Length < FormatSize ? null : Convert(chunk, format);
            rest = rest[Math.Min(rest.Length, ChunkHeadSize + chunk.Length + chunk.Length % 2)..];
        }
        return null;
    }

    static float[]? Convert(ReadOnlySpan<byte> data, ReadOnlySpan<byte> format)
    {
        var (kind, channels) = (BinaryPrimitives.ReadUInt16LittleEndian(format), BinaryPrimitives.ReadUInt16LittleEndian(format[2..]));
        var (rate, bits) = (BinaryPrimitives.ReadUInt32LittleEndian(format[4..]), BinaryPrimitives.ReadUInt16LittleEndian(format[14..]));
        if (kind != Pcm || channels == 0 || rate == 0 || bits is not (8 or 16))
            return null;
        var frameSize = channels * bits / 8;
        var frames = data.Length / frameSize;
        var samples = new float[frames * (long)SoundBank.Rate / rate];
        for (var i = 0; i < samples.Length; i++)
        {
            var frame = data.Slice((int)(i * (long)rate / SoundBank.Rate) * frameSize, frameSize);
            for (var channel = 0; channel < channels; channel++)
                samples[i] += (bits == 8 ? (frame[channel] - 128) / 128f : BinaryPrimitives.ReadInt16LittleEndian(frame[(2 * channel)..]) / 32768f) / channels;
        }
        return samples;
    }
}
