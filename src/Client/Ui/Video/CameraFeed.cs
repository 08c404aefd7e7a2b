using SkiaSharp;

namespace Mochuan.Client.Ui;

/// <summary>Shows what the camera sees in a picture, and takes stills of it.</summary>
public sealed class CameraFeed(Picture preview) : Component
{
    const double SecondsForFirstFrame = 3;

    /// <summary>A camera delivers the nearest size that it has. The microphone stays off.</summary>
    static readonly string[] Options = [":v4l2-width=1280", ":v4l2-height=1024", ":v4l2-fps=24", ":dshow-adev=none", ":no-audio", ":live-caching=100"];

    FguiVideoPlayer player = null!;
    DelayedCall? patience;

    public event Action? Changed;

    public bool IsReady => player.IsPrepared;

    /// <summary>There is no camera, or it sends no pictures.</summary>
    public bool IsMissing { get; private set; }

    public void Open()
    {
        Stop();
        if (CameraDevice.Inst.Find() is not { } address)
        {
            Tell(isMissing: true);
            return;
        }
        patience = Delay(SecondsForFirstFrame, () => Tell(isMissing: !IsReady));
        player.PlayDevice(address, Options);
    }

    public void Stop()
    {
        patience?.Stop();
        player.Stop();
        Tell(isMissing: false);
    }

    /// <summary>The square in the middle of the latest frame, at this size; null before the first frame.</summary>
    public SKBitmap? CaptureSquare(int side)
    {
        using var frame = player.Frame?.Lock();
        if (frame is null)
            return null;
        var (width, height) = (frame.Size.Width, frame.Size.Height);
        var shorter = Math.Min(width, height);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque), frame.Address, frame.RowBytes);
        return image.CutSquare(SKRect.Create((width - shorter) / 2, (height - shorter) / 2, shorter, shorter), side);
    }

    protected override void OnCreated()
    {
        player = FguiVideoPlayer.Attach(preview);
        player.Prepared += () => Tell(isMissing: false);
        player.Error += _ => Tell(isMissing: true);
    }

    protected override void OnDestroyed() => player.Dispose();

    void Tell(bool isMissing)
    {
        IsMissing = isMissing;
        Changed?.Invoke();
    }
}
