using System.Numerics;

namespace Mochuan.Problems;

/// <summary>
/// Decides a fight by trying everything. The attacker wins only by capturing the target for good, so seki lives, and so does
/// whoever takes back in the hole that his captured stones have left. One side wins every ko: it could take back at once,
/// which comes to the same as the other side never taking one.
/// </summary>
/// <param name="captureIsFinal">Nobody takes back: all that a race asks for, and a quick first look at other fights.</param>
sealed class Solver(Field field, ulong target, bool attackerWinsKo, int mostPositions, bool captureIsFinal)
{
    const int LongestLine = 200, MostAtaris = 3, Captured = -1, Open = -2;

    /// <summary>Captured, open while its own line is searched, or the round in which it held.</summary>
    readonly Dictionary<(Stones, bool, ulong), int> known = [];
    readonly List<(Stones, bool, ulong)> repeated = [];

    /// <summary>By the stone that takes back, which is their target.</summary>
    readonly Dictionary<ulong, Solver> comebacks = [];

    /// <summary>The move that decided the last position at each depth: it often decides the next one, too.</summary>
    readonly ulong[] deciding = new ulong[LongestLine + 2];
    int round, depth, visited;

    /// <summary>The fight was too large; the answers given mean nothing.</summary>
    public bool GaveUp { get; private set; }

    /// <param name="ko">Where the side to move may not take back at once.</param>
    public bool AttackerWins(Stones stones, bool attackerMoves, ulong ko = 0)
    {
        while (true)
        {
            repeated.Clear();
            var wins = Search(stones, attackerMoves, attackerMoves == attackerWinsKo ? 0 : ko);
            // A position met again in its own line counted as held. If it fell after all, what was built on that is void.
            if (GaveUp || !repeated.Exists(state => known[state] == Captured))
                return wins;
            round++;
        }
    }

    public bool AttackerWinsAfter(Play play, bool attacker) =>
        (play.Taken & target) != 0 ? !ComesBack(play.After, play.Taken) : AttackerWins(play.After, !attacker, play.Ko);

    bool Search(Stones stones, bool attackerMoves, ulong ko)
    {
        var state = (stones, attackerMoves, ko);
        if (known.TryGetValue(state, out var result))
        {
            if (result == Open)
                repeated.Add(state);
            if (result is Captured or Open || result == round)
                return result == Captured;
        }
        if (GaveUp |= ++visited > mostPositions || depth > LongestLine)
            return false;
        known[state] = Open;
        depth++;
        var wins = attackerMoves
            ? !field.IsAlive(stones, target) && HasMove(stones, attacker: true, ko)
            : !HasMove(stones, attacker: false, ko) && Search(stones, true, 0);
        depth--;
        known[state] = wins ? Captured : round;
        return wins;
    }

    /// <summary>Whether a side has a move that wins the fight for it.</summary>
    bool HasMove(Stones stones, bool attacker, ulong ko)
    {
        Span<Play> plays = stackalloc Play[BitOperations.PopCount(field.Empty(stones))];
        var count = 0;
        for (var free = field.Empty(stones); free != 0; free &= free - 1)
        {
            if (!field.Play(stones, free & (~free + 1), attacker, out var play) || (play.IsKo && play.Point == ko))
                continue;
            if ((play.Taken & target) == 0 && known.TryGetValue((play.After, !attacker, Forbidden(play, attacker)), out var result) && result == (attacker ? Captured : round))
                return true;
            if (play.Point == deciding[depth])
                play = play with { Promise = int.MaxValue };
            var place = count++;
            for (; place > 0 && plays[place - 1].Promise < play.Promise; place--)
                plays[place] = plays[place - 1];
            plays[place] = play;
        }
        foreach (var play in plays[..count])
            if (((play.Taken & target) != 0 ? !ComesBack(play.After, play.Taken) : Search(play.After, !attacker, Forbidden(play, attacker))) == attacker)
            {
                deciding[depth] = play.Point;
                return true;
            }
        return false;
    }

    /// <summary>Where the other side may not take back, unless it wins every ko.</summary>
    ulong Forbidden(Play play, bool attacker) => attacker == attackerWinsKo ? play.Ko : 0;

    /// <summary>Whether the defender, giving atari after atari, can take stones around the hole and live there.</summary>
    bool ComesBack(Stones stones, ulong points, int ataris = MostAtaris)
    {
        if (captureIsFinal)
            return false;
        for (; points != 0 && !GaveUp; points &= points - 1)
            if (field.Play(stones, points & (~points + 1), attacker: false, out var play) && !(play.IsKo && attackerWinsKo)
                && (BitOperations.PopCount(play.Taken) > 1 ? Lives(play) : ataris > 0 && field.GivesAtari(play) && field.Moves(play.After, attacker: true)
                    .TrueForAll(answer => (answer.IsKo && !attackerWinsKo) || ComesBack(answer.After, field.Empty(answer.After), ataris - 1))))
                return true;
        return false;
    }

    bool Lives(Play play)
    {
        if (!comebacks.TryGetValue(play.Point, out var solver))
            comebacks[play.Point] = solver = new(field, play.Point, attackerWinsKo, mostPositions, captureIsFinal: true);
        var isLost = solver.AttackerWins(play.After, attackerMoves: true, play.Ko);
        GaveUp |= solver.GaveUp;
        return !isLost;
    }
}
