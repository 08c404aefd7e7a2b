using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>A judged position as the game server writes it.</summary>
public static class Territory
{
    /// <summary>The points to mark: those whose owner is another than the stone that lies there.</summary>
    public static string XorTrendStr(string position, string owners) =>
        string.Concat(position.Zip(owners, (stone, owner) => owner != stone && owner is '1' or '2' ? owner : '0'));

    /// <summary>An estimate gives its komi in stones, of two points each.</summary>
    public static Points? ReadEstimate(CalculateHttpResponse? judge) => Read(judge, unitsInAPoint: 0.5f);

    /// <summary>The count at the end of a game gives its komi in hundredths of a point.</summary>
    public static Points? ReadCount(CalculateHttpResponse? judge) => Read(judge, unitsInAPoint: 100);

    /// <summary>What each side has, captures included; null when the server's figures cannot be read.</summary>
    static Points? Read(CalculateHttpResponse? judge, float unitsInAPoint)
    {
        if (judge is null
            || !int.TryParse(judge.black_points, CultureInfo.InvariantCulture, out var black)
            || !int.TryParse(judge.white_points, CultureInfo.InvariantCulture, out var white)
            || !float.TryParse(judge.komi, CultureInfo.InvariantCulture, out var komi) || !float.IsFinite(komi))
            return null;
        var (blackCaptures, whiteCaptures) = (judge.black_capture ?? 0, judge.white_capture ?? 0);
        return new Points(black + blackCaptures, white + whiteCaptures, blackCaptures, whiteCaptures, komi / unitsInAPoint);
    }

    /// <param name="Komi">In points.</param>
    public sealed record Points(int Black, int White, int BlackCaptures, int WhiteCaptures, float Komi)
    {
        public float Lead => Black - White - Komi;
    }
}
