namespace Mochuan.Client.App.Sound;

/// <summary>Synthesises a struck object: partials with their own decay times, and a burst of noise.</summary>
/// <param name="Noise">How loud the first two milliseconds of noise are.</param>
/// <param name="Tones">Frequency as a multiple of the pitch, loudness, and the seconds in which the tone falls to a third.</param>
sealed record Instrument(double Noise, params (double Ratio, double Gain, double Decay)[] Tones)
{
    const double NoiseDecay = 0.0012;

    /// <summary>A tone this many times its decay old cannot be heard any more.</summary>
    const double Audible = 7;

    /// <summary>A stone on a thick wooden board: a dry click over a short, deep resonance.</summary>
    public static readonly Instrument Stone = new(
        0.30, (0.19, 0.55, 0.030), (0.47, 0.25, 0.020), (1, 0.50, 0.011), (1.62, 0.30, 0.008), (2.51, 0.18, 0.005), (3.7, 0.08, 0.003));

    /// <summary>Stone against stone in the bowl.</summary>
    public static readonly Instrument Chip = new(0.12, (1, 0.42, 0.009), (1.53, 0.30, 0.007), (2.31, 0.16, 0.004));

    public static readonly Instrument WoodBlock = new(0.08, (1, 0.6, 0.035), (2.42, 0.15, 0.015));

    public static readonly Instrument String = new(
        0.02, (1, 0.50, 0.60), (2, 0.26, 0.36), (3, 0.14, 0.24), (4, 0.08, 0.16), (5, 0.05, 0.11));

    public static readonly Instrument Bell = new(0.01, (1, 0.40, 0.45), (2.76, 0.20, 0.25), (5.40, 0.10, 0.12));

    /// <summary>How long a stroke is heard, in seconds.</summary>
    public double Length => Tones.Max(tone => tone.Decay) * Audible;

    /// <summary>Adds one stroke to the samples, from a place on.</summary>
    public void Strike(Span<float> samples, int rate, double pitch, double gain, Random chance)
    {
        foreach (var (ratio, loudness, decay) in Tones)
        {
            var step = Math.Tau * pitch * ratio / rate;
            var end = Math.Min(samples.Length, (int)(decay * Audible * rate));
            for (var i = 0; i < end; i++)
                samples[i] += (float)(gain * loudness * Math.Exp(-i / (decay * rate)) * Math.Sin(step * i));
        }
        var noiseEnd = Math.Min(samples.Length, (int)(NoiseDecay * Audible * rate));
        for (var i = 0; i < noiseEnd; i++)
            samples[i] += (float)(gain * Noise * Math.Exp(-i / (NoiseDecay * rate)) * (chance.NextDouble() * 2 - 1));
    }
}
