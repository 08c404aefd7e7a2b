namespace Mochuan.Client.App.Sound;

/// <summary>Every sound as the strokes it is made of.</summary>
public static class SoundBank
{
    public const int Rate = 48000;

    const double StonePitch = 1500;
    const double ChipPitch = 3000;

    // Notes of the scale that all melodies share
    const double C = 261.6, D = 293.7, E = 329.6, G = 392.0, A = 440.0;

    static readonly FrozenDictionary<string, Stroke[]> Sounds = new Dictionary<string, Stroke[]>
    {
        [GameResPath.StoneSoundRes] = [new(Instrument.Stone, 0, StonePitch)],
        [GameResPath.ChipOneRes] = Handful(2, 0.12),
        [GameResPath.ChipMany] = Handful(6, 0.40),
        [GameResPath.ChipAll] = Handful(14, 0.80),

        [GameResPath.StartCountdown] = [new(Instrument.WoodBlock, 0, 620), new(Instrument.WoodBlock, 0.16, 620)],
        [GameResPath.Left2Countdown] = [new(Instrument.WoodBlock, 0, 700), new(Instrument.WoodBlock, 0.16, 700)],
        [GameResPath.LastCountdown] = [new(Instrument.WoodBlock, 0, 780), new(Instrument.WoodBlock, 0.14, 780), new(Instrument.WoodBlock, 0.28, 780)],

        [GameResPath.FocusGameNotice] = [new(Instrument.Bell, 0, G), new(Instrument.Bell, 0.22, 2 * C)],
        [GameResPath.FlyCutAudio] = [new(Instrument.Chip, 0, 4200), new(Instrument.Bell, 0.03, 1900, 0.25), new(Instrument.Stone, 0.22, StonePitch)],
        [GameResPath.Paopao] = Melody(0.04, 2 * G),
        [GameResPath.AnswerOk] = Melody(0.11, 2 * C, 2 * G),
        [GameResPath.AnswerError] = Melody(0.14, E, C),
        [GameResPath.Fail] = Melody(0.18, G, E, C),
        [GameResPath.AddCoin] = [new(Instrument.Bell, 0, 2100, 0.3), new(Instrument.Bell, 0.07, 2800, 0.3)],
        [GameResPath.CollectMoney] =
        [
            new(Instrument.Bell, 0, 2100, 0.25), new(Instrument.Bell, 0.07, 2500, 0.25),
            new(Instrument.Bell, 0.14, 2800, 0.25), new(Instrument.Bell, 0.23, 3150, 0.25),
        ],
        [GameResPath.TaskResult] = Melody(0.11, C * 2, E * 2, G * 2),
        [GameResPath.Lotto_dial_start] = [.. Enumerable.Range(0, 12).Select(i => new Stroke(Instrument.WoodBlock, 0.006 * i * (i + 8), 900, 0.25))],
        [GameResPath.CameraClickRes] = [new(Instrument.Chip, 0, 2400), new(Instrument.Chip, 0.09, 1900)],
        [GameResPath.FowerMusic] = Melody(0.13, G, A, D * 2),
        [GameResPath.DogMusic] = Melody(0.13, E, G, A),
        [GameResPath.Support] = [new(Instrument.WoodBlock, 0, 980, 0.2)],
        [GameResPath.Yitiantulong] = [new(Instrument.Bell, 0, C), new(Instrument.Bell, 0.3, G), new(Instrument.Stone, 0.62, StonePitch, 0.5)],

        [GameResPath.Boeing] = Melody(0.09, C, E, G, A, C * 2, E * 2, G * 2),
        [GameResPath.Water] = Melody(0.12, G, A, G, E, G),
        [GameResPath.Engine] = Melody(0.08, C, C, G),

        [GameResPath.ButtonClick] = [new(Instrument.WoodBlock, 0, 1250, 0.25)],
        [GameResPath.ScrollButtonClick] = [new(Instrument.Chip, 0, 2000, 0.3)],

        // A slow tune for one string, with room between the notes
        [GameResPath.RoomMusicRes] = Melody(
            0.9,
            C, 0, G, A, 0, G, E, 0, D, 0, E, G, 0, 0, A, G, 0, E, D, C, 0, 0, D, E, 0, A / 2, C, 0, D, 0, 0, 0,
            G, 0, A, C * 2, 0, A, G, 0, E, 0, 0, D, C, 0, A / 2, 0, C, 0, 0, 0),
    }.ToFrozenDictionary();

    /// <summary>The samples of a sound, none for a name that has no sound. No two stones sound quite alike.</summary>
    public static float[] Make(string name, Random chance)
    {
        var samples = new float[(int)(Seconds(name) * Rate)];
        foreach (var stroke in Strokes(name))
        {
            var pitch = stroke.Pitch * (stroke.Instrument == Instrument.Stone ? 0.97 + 0.06 * chance.NextDouble() : 1);
            stroke.Instrument.Strike(samples.AsSpan((int)(stroke.At * Rate)), Rate, pitch, stroke.Gain, chance);
        }
        return samples;
    }

    /// <summary>How long a sound is heard.</summary>
    public static double Seconds(string name) => Strokes(name).Select(stroke => stroke.At + stroke.Instrument.Length).DefaultIfEmpty().Max();

    static Stroke[] Strokes(string name)
    {
        for (var second = 1; second <= 10; second++)
            if (name == GameResPath.CountSoundRes(second))
                return Second(second);
        return Sounds.GetValueOrDefault(name, []);
    }

    /// <summary>A second is counted as on an abacus, a bell for five and a tap for each one, and each is a tone higher than the one before.</summary>
    static Stroke[] Second(int second)
    {
        const int five = 5;
        const double pace = 0.13;
        var pitch = 440 * Math.Pow(2, (10 - second) / 6.0);
        var fives = second > five ? 1 : 0;
        return
        [
            .. Enumerable.Repeat(new Stroke(Instrument.Bell, 0, pitch, 0.25), fives),
            .. Enumerable.Range(fives, second - five * fives).Select(i => new Stroke(Instrument.WoodBlock, pace * i, pitch)),
        ];
    }

    /// <summary>Stones dropped into the bowl, ever closer together.</summary>
    static Stroke[] Handful(int stones, double seconds) =>
    [
        .. Enumerable.Range(0, stones).Select(i => new Stroke(
            Instrument.Chip, seconds * Math.Sqrt((double)i / stones), ChipPitch * (1 + 0.23 * Math.Sin(2.4 * i)), 0.3 - 0.1 * Math.Sin(1.7 * i))),
    ];

    /// <summary>Notes at an even pace; 0 is a rest.</summary>
    static Stroke[] Melody(double pace, params double[] notes) =>
        [.. notes.Select((note, i) => new Stroke(Instrument.String, pace * i, note, note > 0 ? 0.25 : 0))];

    readonly record struct Stroke(Instrument Instrument, double At, double Pitch, double Gain = 0.4);
}
