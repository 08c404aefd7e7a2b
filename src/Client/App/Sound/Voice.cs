namespace Mochuan.Client.App.Sound;

/// <summary>One sound that is being played.</summary>
public sealed class Voice(bool loops)
{
    int position;
    volatile bool stopped, paused;

    public float[] Samples { get; set; } = [];

    public bool IsOver => stopped || position >= Samples.Length;

    /// <summary>A paused voice keeps its place.</summary>
    public bool IsPaused
    {
        get => paused;
        set => paused = value;
    }

    public void Stop() => stopped = true;

    public void AddTo(Span<float> buffer)
    {
        for (var i = 0; i < buffer.Length && !IsOver && !paused; i++)
        {
            buffer[i] += Samples[position];
            if (++position == Samples.Length && loops)
                position = 0;
        }
    }
}
