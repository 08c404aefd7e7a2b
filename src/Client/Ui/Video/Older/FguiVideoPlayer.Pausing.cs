namespace Mochuan.Client.Ui;

/// <summary>Stopping on the way.</summary>
public sealed partial class FguiVideoPlayer
{
    public bool IsPlaying => player?.IsPlaying == true;

    /// <summary>Seconds from the start of the video.</summary>
    public double Time
    {
        get => Math.Max(0, player?.Time ?? 0) / 1000.0;
        set => player?.Time = (long)(value * 1000);
    }

    public void Pause() => player?.SetPause(true);

    public void Resume() => player?.SetPause(false);
}
