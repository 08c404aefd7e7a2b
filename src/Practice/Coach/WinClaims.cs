namespace Mochuan.Practice.Coach;

/// <summary>When a member may ask the opponent to give a decided game up.</summary>
public sealed class WinClaims(PracticeContext practice)
{
    public const int CangwuLimit = 10;

    const int UsualLimit = 3;

    /// <summary>So many moves the game must have been decided, and so many lie between two claims.</summary>
    public const int MovesAhead = 10;

    const int DecidedPercent = 90;

    string Counter => FormattableString.Invariant($"coach.claims.{practice.Now:yyyy-MM}");

    public bool IsOffered(GameRoom room, Seat seat) =>
        !room.IsAgainstAi && LiveCoach.CanFollow(room.Match) && practice.Coach.IsMember(seat.Uid);

    public int AMonth(long uid) => practice.Memberships.Has(uid, MemberTier.Cangwu) ? CangwuLimit : UsualLimit;

    /// <summary>Why this player may not claim now, in his language; null when he may.</summary>
    public string? Refusal(GameRoom room, Seat seat) =>
        !IsOffered(room, seat) ? practice.Translate(seat.Uid, "认赢请求失败")
        : practice.Counters.Total(seat.Uid, Counter) >= AMonth(seat.Uid) ? practice.Translate(seat.Uid, "本月的认赢次数已用完")
        : !IsDecided(room, seat) ? practice.Translate(seat.Uid, "胜率连续{0}手高于{1}%才能认赢", MovesAhead, DecidedPercent)
        : null;

    /// <summary>Only an accepted claim counts.</summary>
    public void Use(long uid) => practice.Counters.Add(uid, Counter);

    /// <summary>The engine may still be looking at the last move.</summary>
    bool IsDecided(GameRoom room, Seat seat)
    {
        var game = LiveCoach.LineOf(room);
        var curve = practice.Analyst.KnownCurve(game) ?? practice.Analyst.KnownCurve(game.After(Math.Max(0, game.Moves.Count - 1)));
        return curve is { Standings.Count: > MovesAhead } && curve.Standings.TakeLast(MovesAhead).All(standing => standing.Rate(seat.Side) * 100 > DecidedPercent);
    }
}
