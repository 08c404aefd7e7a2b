using LibVLCSharp.Shared;

namespace Mochuan.Client.Ui;

/// <summary>
/// Plays a video in the place of a picture.
/// Where the system cannot play videos it reports an error at once, so that nobody waits for the end.
/// </summary>
public sealed partial class FguiVideoPlayer : Component, IDisposable
{
    readonly Picture loader;
    MediaPlayer? player;
    VideoFrames? frames;
    string? source;
    Action? stopListening;

    FguiVideoPlayer(Picture loader) => this.loader = loader;

    /// <summary>The first frame is there, and <see cref="Length"/> is known.</summary>
    public event Action? Prepared;

    /// <summary>At the end of every pass.</summary>
    public event Action? Completed;

    public event Action<string>? Error;

    public bool Loop { get; set; }

    public bool FlipY { get; set; }

    public FguiVideoAlphaPack AlphaPack { get; set; }

    public bool IsPrepared { get; private set; }

    /// <summary>In seconds; 0 before the video is prepared.</summary>
    public double Length { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public double Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            player?.Volume = (int)(field * 100);
        }
    } = 1;

    /// <summary>The player lives until it is disposed of or its picture leaves the stage.</summary>
    public static FguiVideoPlayer Attach(Picture loader) => new SceneObject().Add(new FguiVideoPlayer(loader));

    /// <summary>Plays a file or a web address, unless it is playing already.</summary>
    public void Play(string pathOrUrl, bool loop = false)
    {
        if (IsDestroyed || pathOrUrl.Length == 0)
            return;
        Loop = loop;
        // The engine would also open devices and screens by address.
        if (!Uri.TryCreate(pathOrUrl, UriKind.Absolute, out var address) || !(address.IsFile || UtilityTools.IsWebAddress(pathOrUrl)))
            Fail("a video is a file or a web address");
        else if (address.AbsoluteUri != source)
            Start(address.AbsoluteUri);
    }

    public void Stop()
    {
        Release();
        IsPrepared = false;
        Length = 0;
        loader.Show(null);
    }

    public void Dispose()
    {
        Stop();
        Object.Destroy();
    }

    protected override void OnCreated() => loader.DetachedFromVisualTree += OnLoaderGone;

    protected override void OnUpdate() => ShowLatestFrame();

    void ShowLatestFrame()
    {
        if (frames?.Take(AlphaPack, FlipY) is not { } frame)
            return;
        loader.Show(frame);
        if (IsPrepared)
            return;
        IsPrepared = true;
        Length = Math.Max(0, player!.Length) / 1000.0;
        player.Volume = (int)(Volume * 100);
        Prepared?.Invoke();
    }

    protected override void OnDestroyed()
    {
        loader.DetachedFromVisualTree -= OnLoaderGone;
        Release();
    }

    void OnLoaderGone(object? sender, VisualTreeAttachmentEventArgs e) => Dispose();

    void Start(string address)
    {
        Stop();
        if (VideoEngine.Current is not { } engine)
        {
            Fail("this system has no libvlc");
            return;
        }
        using var media = new Media(engine, address, FromType.FromLocation);
        // The engine takes a volume only once it plays: until then a silent video would be heard.
        if (Volume == 0)
            media.AddOption(":no-audio");
        var started = player = new MediaPlayer(media);
        (source, frames) = (address, new VideoFrames(started));
        EventHandler<EventArgs> ended = (_, _) => Hear(End), failed = (_, _) => Hear(() => Fail("the video cannot be opened"));
        started.EndReached += ended;
        started.EncounteredError += failed;
        stopListening = () =>
        {
            started.EndReached -= ended;
            started.EncounteredError -= failed;
        };
        started.Play();

        // The engine calls on its own threads, and still about a video that was stopped meanwhile.
        void Hear(Action action) => World.Post(() =>
        {
            if (player == started)
                action();
        });
    }

    void End()
    {
        // On a busy machine a short video is over before the window has had a frame.
        ShowLatestFrame();
        if (player is null)
            return;
        if (!IsPrepared)
        {
            Fail("the video has no pictures");
            return;
        }
        if (Loop)
        {
            player!.Stop();
            player.Play();
        }
        else
            Release();
        Completed?.Invoke();
    }

    void Fail(string message)
    {
        Stop();
        Log.Error($"FguiVideoPlayer: {message}");
        Error?.Invoke(message);
    }

    void Release()
    {
        player?.Stop();
        // Even a disposed player keeps its listeners alive, and through them the screen that showed the video.
        stopListening?.Invoke();
        player?.Dispose();
        (player, frames, source, stopListening) = (null, null, null, null);
    }
}
