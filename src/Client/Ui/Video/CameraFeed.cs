namespace Mochuan.Client.Ui;

/// <summary>Shows what the camera sees in a picture, and takes stills of it.</summary>
public sealed class CameraFeed(Picture preview) : Component
{
    const double SecondsForFirstFrame = 6;

    Task<IDisposable?>? camera;

    /// <summary>The camera can be opened again only when it has been closed.</summary>
    Task closed = Task.CompletedTask;

    /// <summary>What the camera saw last, and the window has not shown yet.</summary>
    Frame? arrived;

    Frame? shown;
    DelayedCall? patience;

    public event Action? Changed;

    public bool IsReady => shown is not null;

    /// <summary>There is no camera, or it sends no pictures.</summary>
    public bool IsMissing { get; private set; }

    public async void Open()
    {
        Stop();
        var opening = camera = OpenAfter(closed);
        patience = Delay(SecondsForFirstFrame, () => Tell(isMissing: !IsReady));
        if (await opening.For(this) is null && camera == opening)
            Tell(isMissing: true);
    }

    public void Stop()
    {
        patience?.Stop();
        Release();
        Tell(isMissing: false);
    }

    /// <summary>The square in the middle of the latest frame, at this size; null before the first frame.</summary>
    public SKBitmap? CaptureSquare(int side)
    {
        if (shown is null)
            return null;
        using var image = SKImage.FromEncodedData(shown.File);
        var shorter = Math.Min(image.Width, image.Height);
        return image.CutSquare(SKRect.Create((image.Width - shorter) / 2, (image.Height - shorter) / 2, shorter, shorter), side);
    }

    protected override void OnUpdate()
    {
        if (camera is not { IsCompleted: true } || Interlocked.Exchange(ref arrived, null) is not { } frame)
            return;
        var last = shown;
        shown = frame;
        preview.Show(frame.Picture);
        last?.Picture.Dispose();
        if (last is null)
            Tell(isMissing: false);
    }

    protected override void OnDestroyed() => Release();

    async Task<IDisposable?> OpenAfter(Task before)
    {
        await before;
        return await CameraDevice.Inst.Open(Keep);
    }

    /// <summary>On the camera's thread, which also decodes the picture.</summary>
    void Keep(byte[] file)
    {
        using var stream = new MemoryStream(file);
        Frame frame;
        try
        {
            frame = new(file, new Bitmap(stream));
        }
        // The first pictures of some cameras are torn.
        catch (ArgumentException)
        {
            return;
        }
        Interlocked.Exchange(ref arrived, frame)?.Picture.Dispose();
    }

    void Release()
    {
        if (camera is { } open)
            closed = Close(open);
        camera = null;
        preview.Show(null);
        shown?.Picture.Dispose();
        shown = null;
    }

    /// <summary>Until it is closed, the camera may go on sending.</summary>
    async Task Close(Task<IDisposable?> camera)
    {
        (await camera)?.Dispose();
        Interlocked.Exchange(ref arrived, null)?.Picture.Dispose();
    }

    void Tell(bool isMissing)
    {
        IsMissing = isMissing;
        Changed?.Invoke();
    }

    /// <param name="File">As the camera sent it.</param>
    sealed record Frame(byte[] File, Bitmap Picture);
}
