namespace Mochuan.Practice.Game;

/// <summary>The end video of the strongest house player: rings of ink spread around a stone that has fallen into water.</summary>
static class VictoryClip
{
    public const string Path = "/videos/ripples.y4m";
    public const int CaptionDelayMilliseconds = 900;

    const int Pixels = 240, FramesASecond = 24, Frames = 66;
    const byte Paper = 226, Ink = 150, NoColour = 128;
    const double StoneRadius = 62, StoneDark = 15, StoneGlow = 83;

    public static void AddTo(PracticeContext practice) => practice.Web.AddFile(Path, "video/x-yuv4mpeg", _ => Film());

    /// <summary>Uncompressed frames, which every player reads and which need no encoder.</summary>
    static byte[] Film()
    {
        using var film = new MemoryStream();
        film.Write(Encoding.ASCII.GetBytes($"YUV4MPEG2 W{Pixels} H{Pixels} F{FramesASecond}:1 Ip A1:1 C420jpeg\n"));
        var frame = new byte[Pixels * Pixels * 3 / 2];
        Array.Fill(frame, NoColour);
        var stone = Enumerable.Range(0, Pixels * Pixels).Select(pixel => StoneAt(pixel % Pixels - Pixels / 2, pixel / Pixels - Pixels / 2)).ToArray();
        for (var number = 0; number < Frames; number++)
        {
            // The rings are round: one lightness for each distance from the centre.
            var time = (double)number / Frames;
            var byDistance = Enumerable.Range(0, Pixels * 4).Select(quarter => Lightness(quarter / (Pixels * 2.0), time)).ToArray();
            for (var pixel = 0; pixel < Pixels * Pixels; pixel++)
            {
                var (x, y) = (pixel % Pixels - Pixels / 2, pixel / Pixels - Pixels / 2);
                var (light, cover) = stone[pixel];
                frame[pixel] = (byte)double.Lerp(byDistance[(int)(4 * Math.Sqrt(x * x + y * y))], light, cover);
            }
            film.Write("FRAME\n"u8);
            film.Write(frame);
        }
        return film.ToArray();
    }

    /// <summary>A black stone in the middle, lit from the upper left. It covers nothing beside itself.</summary>
    static (double Light, double Cover) StoneAt(int x, int y)
    {
        var fromGlow = double.Hypot(x + 0.28 * StoneRadius, y + 0.4 * StoneRadius) / (1.56 * StoneRadius);
        return (StoneDark + StoneGlow * Math.Pow(Math.Max(0, 1 - fromGlow), 1.4), Math.Clamp(StoneRadius - double.Hypot(x, y), 0, 1));
    }

    /// <param name="distance">From the centre; 1 at the middle of an edge.</param>
    /// <param name="time">0 to 1.</param>
    static byte Lightness(double distance, double time)
    {
        var behindTheFront = 2.2 * time - distance;
        var ink = behindTheFront < 0 ? 0 : Math.Pow(Math.Sin(behindTheFront * 18), 4) * Math.Exp(-1.6 * behindTheFront) * (1 - time * time);
        return (byte)(Paper - Ink * ink);
    }
}
