using System.Globalization;
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>A judged position as the game server writes it.</summary>
public static class Territory
{
    /// <summary>The points to mark: those whose owner is another than the stone that lies there.</summary>
    public static string Marks(string position, string owners) =>
        string.Concat(position.Zip(owners, (stone, owner) => owner != stone && owner is '1' or '2' ? owner : '0'));

    /// <summary>What each side has, captures included; null when the server's numbers are none.</summary>
    public static Points? Read(CalculateHttpResponse? judge)
    {
        if (judge is null
            || !int.TryParse(judge.black_points, CultureInfo.InvariantCulture, out var black)
            || !int.TryParse(judge.white_points, CultureInfo.InvariantCulture, out var white)
            || !float.TryParse(judge.komi, CultureInfo.InvariantCulture, out var komi))
            return null;
        var (blackCaptures, whiteCaptures) = (judge.black_capture ?? 0, judge.white_capture ?? 0);
        return new Points(black + blackCaptures, white + whiteCaptures, blackCaptures, whiteCaptures, komi * 2);
    }

    /// <param name="Komi">In points; the server names half of it.</param>
    public sealed record Points(int Black, int White, int BlackCaptures, int WhiteCaptures, float Komi)
    {
        public float Lead => Black - White - Komi;
    }
}
