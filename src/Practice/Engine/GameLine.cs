using proto.game;

namespace Mochuan.Practice.Engine;

/// <summary>A game up to some move, as the engine is told it. It never changes, so other threads may read it.</summary>
/// <param name="Komi">In points, with what white gets for handicap stones: the engine counts area.</param>
public sealed partial record GameLine(int Size, double Komi, IReadOnlyList<Move> SetUp, IReadOnlyList<Move> Moves, StoneColor ToMove)
{
    /// <summary>Otherwise territory and captures.</summary>
    public bool CountsArea { get; init; } = true;

    /// <summary>Nothing is played any more: the last position is counted.</summary>
    public bool IsOver { get; init; }

    /// <summary>How many more stones Black has played than White. When area is counted, a lead in territory is greater by this.</summary>
    int MoreBlackStones => Moves.Sum(move => move.IsPass ? 0 : move.Side == StoneColor.SC_BLACK ? 1 : -1);

    /// <summary>Counted by area with this komi, the game has the result that its own rule gives.</summary>
    public double AreaKomi => CountsArea ? Komi : Komi + MoreBlackStones;

    public static GameLine Of(Match match)
    {
        var komi = (match.CountsArea ? 2 : 1) * (match.Rule.komi ?? 0) / 100.0 + Compensation(match.Rule.handicap ?? 0);
        return new GameLine(match.Size, komi, [.. match.Handicap.Select(MoveOf)], [.. match.Moves.Select(MoveOf)], match.ToMove) { CountsArea = match.CountsArea };
    }

    /// <summary>The game when so many of its moves had been played.</summary>
    public GameLine After(int moves) => moves == Moves.Count ? this : this with { Moves = [.. Moves.Take(moves)], ToMove = Moves[moves].Side, IsOver = false };

    public GameLine With(Move move) => this with { Moves = [.. Moves, move], ToMove = ChessUtil.GetOpponentStone(move.Side), IsOver = false };

    /// <summary>Whether this game has come from the other one, or is still there.</summary>
    public bool Continues(GameLine earlier) =>
        (Size, Komi, CountsArea) == (earlier.Size, earlier.Komi, earlier.CountsArea) && SetUp.SequenceEqual(earlier.SetUp) && Moves.Take(earlier.Moves.Count).SequenceEqual(earlier.Moves);

    /// <summary>As clients count the moves of a record.</summary>
    public GameLine WithoutPasses() => this with { Moves = [.. Moves.Where(move => !move.IsPass)] };

    /// <summary>A name for each position, from the one before the first move to the last. Passes change only whose turn it is.</summary>
    public long[] PositionKeys()
    {
        var keys = new long[Moves.Count + 1];
        var stones = SetUp.Aggregate(Mix(Mix(0, CountsArea ? Size : -Size), (long)(Komi * 100)), Add);
        foreach (var (index, move) in Moves.Index())
        {
            keys[index] = Mix(stones, (int)move.Side);
            stones = Add(stones, move);
        }
        keys[^1] = Mix(stones, IsOver ? (int)StoneColor.SC_NONE : (int)ToMove);
        return keys;

        static long Add(long hash, Move move) => move.IsPass ? hash : Mix(hash, (Grid.Point(move.X, move.Y) + 1) * 4 + (int)move.Side);
    }

    /// <summary>The keys are stored, so they cannot come from <see cref="HashCode"/>, which differs from run to run.</summary>
    static long Mix(long hash, long value)
    {
        var mixed = unchecked((ulong)(hash + value) * 0x9E3779B97F4A7C15);
        return unchecked((long)(mixed ^ (mixed >> 29)));
    }

    static int Compensation(int handicap) => handicap > 1 ? handicap : 0;

    static Move MoveOf(StoneMove move)
    {
        var side = (StoneColor)(int)move.color!;
        return move.flag == StoneMoveFlag.E_PASS ? Move.Pass(side) : new Move(move.x!.Value, move.y!.Value, side);
    }
}
