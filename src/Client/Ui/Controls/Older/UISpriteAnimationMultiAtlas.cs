namespace Mochuan.Client.Ui;

/// <summary>Shows pictures one after another, in the order of their addresses.</summary>
public sealed class UISpriteAnimationMultiAtlas(Picture sprite, IEnumerable<string> addresses, int framesPerSecond = 30, bool loop = true) : Component
{
    readonly string[] frames = [.. addresses.Order(StringComparer.Ordinal)];
    double played;

    /// <summary>An animation that does not loop has ended; its last picture stays.</summary>
    public event Action? onFinished;

    public bool isPlaying { get; set; } = true;

    public void ResetToBeginning() => (played, isPlaying) = (0, true);

    protected override void OnUpdate()
    {
        if (!isPlaying || frames.Length == 0)
            return;
        var index = (int)(played * framesPerSecond);
        played += World.DeltaTime;
        sprite.Address = frames[loop ? index % frames.Length : Math.Min(index, frames.Length - 1)];
        if (loop || index < frames.Length || frames.Length == 1)
            return;
        isPlaying = false;
        onFinished?.Invoke();
    }
}
