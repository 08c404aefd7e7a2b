namespace Mochuan.Problems;

/// <summary>
/// Decides a fight by trying everything. The attacker wins only by capturing the target, so seki lives. One side wins
/// every ko: it could take back at once, which comes to the same as the other side never taking one.
/// </summary>
sealed class Solver(Fight fight, bool attackerWinsKo)
{
    const int MostPositions = 60_000, LongestLine = 200;

    readonly HashSet<(Position, bool)> captured = [], held = [], open = [], repeated = [];
    int visited;

    /// <summary>The fight was too large; the answers given mean nothing.</summary>
    public bool GaveUp { get; private set; }

    public bool AttackerWins(Position position, bool attackerMoves)
    {
        while (true)
        {
            repeated.Clear();
            var wins = Search(position, attackerMoves);
            // A position met again in its own line counted as held. If it fell after all, what was built on that is void.
            if (!repeated.Overlaps(captured))
                return wins;
            held.Clear();
        }
    }

    bool Search(Position position, bool attackerMoves)
    {
        if (!position.Defender.Meets(fight.Target))
            return true;
        if (fight.IsRace && !position.Attacker.Meets(fight.Rival))
            return false;
        var state = (position, attackerMoves);
        if (captured.Contains(state))
            return true;
        if (held.Contains(state) || (GaveUp |= ++visited > MostPositions || open.Count > LongestLine))
            return false;
        if (!open.Add(state))
        {
            repeated.Add(state);
            return false;
        }
        var wins = attackerMoves ? CanCapture(position) : !CanHold(position);
        open.Remove(state);
        (wins ? captured : held).Add(state);
        return wins;
    }

    bool CanCapture(Position position) => !fight.IsAlive(position)
        && (fight.Liberties(position, position.Defender.Chain(fight.Target)).Count() == 1
            || fight.Moves(position, attacker: true).Exists(move => (attackerWinsKo || !move.IsKo) && Search(move.After, false)));

    bool CanHold(Position position) =>
        fight.Moves(position, attacker: false).Exists(move => !(attackerWinsKo && move.IsKo) && !Search(move.After, true))
        || !Search(position, true);
}
