namespace Mochuan.Client.Ui;

/// <summary>How one river runs: its lines, their bends, the stones in its way and where it fades.</summary>
/// <param name="Lines">How many lines there are.</param>
/// <param name="Heights">Where the first and the last would run if nothing bent them.</param>
/// <param name="Bends">Sines that are added up: how far they swing, their wave length and where they start.</param>
/// <param name="Stones">Centre and radius, 1 black or 2 white.</param>
/// <param name="Room">How far the lines keep away from a stone, in its radii.</param>
/// <param name="Fades">Gradients across the area, whose size is 1.</param>
sealed record RiverCourse(
    int Lines, (float First, float Last) Heights, (float Swing, float Wave, float Start)[] Bends,
    (float X, float Y, float Radius, int Color)[] Stones, float Room, (SKPoint From, SKPoint To, (float At, float Alpha)[] Stops)[] Fades)
{
    const float FadesFromShore = 400, GoneFromShore = 48, EndFade = .14f;

    static readonly SKPoint TopLeft = new(0, 0), TopRight = new(1, 0), BottomLeft = new(0, 1);

    public static readonly FrozenDictionary<string, RiverCourse> ByName = new Dictionary<string, RiverCourse>
    {
        ["login"] = new(78, (-150, 760), [(42, 820, .6f), (9, 300, 1.1f)], [(452, 322, 64, 1), (598, 196, 40, 2), (300, 452, 28, 2)], 1.24f,
            [(TopLeft, BottomLeft, [(0, 1), (.7f, 1), (.98f, 0)]), (TopLeft, TopRight, [(0, .08f), (.21f, .1f), (.46f, 1)])])
        { Alpha = .12f, Swell = .4f },
        ["home-play"] = new(44, (-60, 470), [(22, 520, 2.4f), (5, 190, .5f)], [(312, 96, 40, 2), (214, 196, 26, 1), (372, 236, 20, 2)], 1.28f,
            [(BottomLeft, TopRight, [(0, 0), (.45f, .25f), (.8f, 1)])])
        { IsUpright = true, Ink = SKColor.Parse("#DDE5E8"), Alpha = .07f, Swell = .3f, Turn = .7f },
        ["home-play-wide"] = new(68, (-96, 748), [(35, 828, 2.4f), (8, 302, .5f)], [(497, 153, 64, 2), (341, 312, 41, 1), (592, 376, 32, 2)], 1.28f,
            [(BottomLeft, TopRight, [(0, 0), (.45f, .25f), (.8f, 1)])])
        { IsUpright = true, Ink = SKColor.Parse("#DDE5E8"), Alpha = .07f, Swell = .3f, Turn = .7f },
        ["card"] = new(24, (-50, 270), [(18, 520, 2.4f), (4, 190, .5f)], [(372, 80, 28, 2)], 1.28f,
            [(TopLeft, TopRight, [(.3f, 0), (.7f, 1)])])
        { Ink = SKColor.Parse("#DDE5E8"), Alpha = .07f, Swell = .26f, Turn = .7f },
        ["play-modes"] = new(26, (-5, 335), [(20, 820, .6f), (5, 300, 1.1f)], [(566, 127, 34, 2)], 1.24f,
            [(TopLeft, BottomLeft, [(0, 0), (.49f, 1)])])
        { Alpha = .08f, Swell = .26f },
        ["play-ai"] = new(16, (0, 260), [(16, 820, 2.6f), (4, 300, 1.1f)], [(150, 84, 26, 1)], 1.24f,
            [(TopLeft, BottomLeft, [(0, 0), (.57f, 1)])])
        { Alpha = .07f, Swell = .22f },
        ["matching"] = new(96, (60, 1130), [(40, 820, .9f), (8, 300, 1.9f)], [(360, 594, 150, 1), (586, 318, 34, 2)], 1.2f,
            [(TopLeft, BottomLeft, [(.16f, 0), (.28f, 1), (.555f, 1), (.667f, 0)])])
        { Alpha = .1f, Swell = .38f },
        ["money-tree"] = new(26, (10, 250), [(14, 820, .6f), (4, 300, 1.1f)], [(566, 140, 34, 2)], 1.24f,
            [(TopLeft, BottomLeft, [(0, 0), (.4f, 1), (.7f, 1), (1, 0)])])
        { Alpha = .07f, Swell = .24f },
        ["game-end"] = new(34, (-60, 330), [(26, 820, 2.2f), (6, 300, 1.1f)], [], 1.24f,
            [(TopLeft, BottomLeft, [(0, 1), (.35f, 1), (.8f, 0)]), (TopLeft, TopRight, [(.35f, .1f), (.8f, 1)])])
        { Alpha = .07f, Swell = .24f },
        ["margins"] = new(44, (640, 1520), [(56, 1640, .6f), (12, 600, 1.1f)], [], 1.24f,
            [(TopLeft, BottomLeft, [(.48f, 0), (.85f, 1)])])
        { Alpha = .05f, Swell = .13f, FillsStage = true },
    }.ToFrozenDictionary();

    public SKColor Ink { get; init; } = SKColor.Parse("#1C2429");

    /// <summary>How strong the faintest lines are; the others swell by up to <see cref="Swell"/>.</summary>
    public float Alpha { get; init; }

    public float Swell { get; init; }

    /// <summary>How soon strong and faint lines follow each other.</summary>
    public float Turn { get; init; } = .9f;

    /// <summary>The lines run down instead of across.</summary>
    public bool IsUpright { get; init; }

    /// <summary>It lies below pages, and fades out before their shores.</summary>
    public bool FillsStage { get; init; }

    /// <summary>How far down it is faded out, as a share of the height.</summary>
    public float FirstSeen => Fades[0].Stops is [(var at, 0), ..] ? at : 0;

    /// <summary>Its own fades, those before its shores, and those that keep it from ending at an edge of the column on a wider stage.</summary>
    public IEnumerable<(SKPoint From, SKPoint To, (float At, float Alpha)[] Stops)> FadesAt(float width, bool hasMargins, (double From, double To)[] shores)
    {
        if (FillsStage)
            return [.. Fades, (TopLeft, TopRight, [.. FadesBetween(shores, width).Select(stop => (stop.At / width, stop.Alpha))])];
        return hasMargins && width >= Stage.Units.Width ? [.. Fades, (TopLeft, TopRight, [(0, 0), (EndFade, 1), (1 - EndFade, 1), (1, 0)])] : Fades;
    }

    /// <summary>The same on a stage of this width: its stones keep their places in what the column was.</summary>
    public RiverCourse OnStage(float width) => this with
    {
        Stones = [.. Stones.Select(stone => stone with { X = stone.X + (width - (float)Stage.Units.Width) * 2 / 3 })],
    };

    /// <summary>Where the river is too narrow to fade it is not seen.</summary>
    static IEnumerable<(float At, float Alpha)> FadesBetween((double From, double To)[] shores, float width)
    {
        yield return (0, shores is [{ From: < FadesFromShore }, ..] ? 0 : 1);
        var from = 0f;
        foreach (var (shoreFrom, shoreTo) in shores.Append((width, width)))
        {
            var (to, middle) = ((float)shoreFrom, (from + (float)shoreFrom) / 2);
            var (afterShore, beforeShore) = (from > 0, to < width);
            if (to - from >= FadesFromShore)
            {
                var full = afterShore && beforeShore ? Math.Min(1, (middle - from - GoneFromShore) / (FadesFromShore - GoneFromShore)) : 1;
                if (afterShore)
                {
                    yield return (from + GoneFromShore, 0);
                    yield return (Math.Min(from + FadesFromShore, beforeShore ? middle : to), full);
                }
                if (beforeShore)
                {
                    yield return (Math.Max(to - FadesFromShore, afterShore ? middle : from), full);
                    yield return (to - GoneFromShore, 0);
                }
            }
            from = Math.Max(from, (float)shoreTo);
        }
        yield return (width, shores is [.., { To: var last }] && width - last < FadesFromShore ? 0 : 1);
    }

    /// <summary>The line that starts at a height: how far across it is, so far along.</summary>
    public Func<float, float> Line(float height, float phase)
    {
        // At which distance it passes the centre of each stone, pushed by the stones before.
        var passes = new float[Stones.Length];
        for (var i = 0; i < Stones.Length; i++)
            passes[i] = At(Centre(i).Along, i) - Centre(i).Across;
        return along => At(along, Stones.Length);

        float At(float along, int stones)
        {
            var at = height;
            foreach (var (swing, wave, start) in Bends)
                at += swing * MathF.Sin(along / wave * MathF.Tau + start + phase);
            for (var i = 0; i < stones; i++)
                at += Pushed(passes[i], along - Centre(i).Along, Stones[i].Radius * Room) - passes[i];
            return at;
        }
    }

    (float Along, float Across) Centre(int stone) => IsUpright ? (Stones[stone].Y, Stones[stone].X) : (Stones[stone].X, Stones[stone].Y);

    /// <summary>Potential flow around a cylinder: the path of a line that would pass its centre at this distance.</summary>
    static float Pushed(float distance, float along, float reach)
    {
        var (want, square) = (MathF.Abs(distance), reach * reach);
        var low = MathF.Sqrt(MathF.Max(0, square - along * along));
        var high = want + reach;
        for (var step = 0; step < 16; step++)
        {
            var middle = (low + high) / 2;
            if (middle * (1 - square / (along * along + middle * middle)) < want)
                low = middle;
            else
                high = middle;
        }
        return distance < 0 ? -high : high;
    }
}
