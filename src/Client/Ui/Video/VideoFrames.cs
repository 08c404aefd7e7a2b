using System.Runtime.InteropServices;
using Avalonia.Platform;
using LibVLCSharp.Shared;

namespace Mochuan.Client.Ui;

/// <summary>Takes the frames that the engine decodes on its own thread, and keeps the latest for the window's.</summary>
sealed class VideoFrames
{
    const int BytesPerPixel = 4, Alpha = 3;

    readonly Lock guard = new();
    byte[] decoded = [], latest = [];
    PixelSize size;
    bool isNew;
    WriteableBitmap? bitmap;

    public VideoFrames(MediaPlayer player)
    {
        player.SetVideoFormatCallbacks(Prepare, null);
        player.SetVideoCallbacks(Lock, null, Keep);
    }

    /// <summary>The picture, when a new frame has come since the last call. It is the same bitmap while the size stays.</summary>
    public WriteableBitmap? Take(FguiVideoAlphaPack alphaPack, bool flipY)
    {
        lock (guard)
        {
            if (!isNew)
                return null;
            isNew = false;
            var isPacked = alphaPack == FguiVideoAlphaPack.TopBottom;
            var shown = isPacked ? size.WithHeight(Math.Max(1, size.Height / 2)) : size;
            if (bitmap?.PixelSize != shown)
                bitmap = new WriteableBitmap(shown, new Vector(96, 96), PixelFormat.Bgra8888, AlphaFormat.Unpremul);

            using var pixels = bitmap.Lock();
            var row = size.Width * BytesPerPixel;
            var toLowerHalf = (size.Height - shown.Height) * row;
            for (var y = 0; y < shown.Height; y++)
            {
                for (var at = y * row; at < (y + 1) * row; at += BytesPerPixel)
                    latest[at + Alpha] = isPacked ? latest[at + toLowerHalf] : byte.MaxValue;
                Marshal.Copy(latest, y * row, pixels.Address + (flipY ? shown.Height - 1 - y : y) * pixels.RowBytes, row);
            }
            return bitmap;
        }
    }

    uint Prepare(ref nint opaque, nint chroma, ref uint width, ref uint height, ref uint pitches, ref uint lines)
    {
        Marshal.Copy("RV32"u8.ToArray(), 0, chroma, 4);
        (pitches, lines) = (width * BytesPerPixel, height);
        lock (guard)
        {
            size = new PixelSize((int)width, (int)height);
            latest = new byte[pitches * lines];
            // The engine writes whole blocks, which may reach beyond the last line.
            decoded = GC.AllocateArray<byte>((int)(pitches * (lines + 32)), pinned: true);
            isNew = false;
        }
        return 1;
    }

    nint Lock(nint opaque, nint planes)
    {
        Marshal.WriteIntPtr(planes, Marshal.UnsafeAddrOfPinnedArrayElement(decoded, 0));
        return 0;
    }

    void Keep(nint opaque, nint picture)
    {
        lock (guard)
        {
            decoded.AsSpan(0, latest.Length).CopyTo(latest);
            isNew = true;
        }
    }
}
