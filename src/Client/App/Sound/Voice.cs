namespace Mochuan.Client.App.Sound;

/// <summary>One sound that is being played.</summary>
sealed class Voice(bool loops)
{
    int position;
    volatile bool stopped;

    public float[] Samples { get; set; } = [];

    public bool IsOver => stopped || position >= Samples.Length;

    public void Stop() => stopped = true;

    public void AddTo(Span<float> buffer)
    {
        for (var i = 0; i < buffer.Length && !IsOver; i++)
        {
            buffer[i] += Samples[position];
            if (++position == Samples.Length && loops)
                position = 0;
        }
    }
}
