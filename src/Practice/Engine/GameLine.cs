using proto.game;

namespace Mochuan.Practice.Engine;

/// <summary>A game up to some move, as the engine is told it. It never changes, so other threads may read it.</summary>
/// <param name="Komi">In points, with what white gets for handicap stones: the engine counts area.</param>
/// <param name="First">Who moves after the set-up.</param>
public sealed record GameLine(int Size, double Komi, IReadOnlyList<Move> SetUp, IReadOnlyList<Move> Moves, StoneColor First)
{
    public StoneColor ToMove => Moves.Count == 0 ? First : ChessUtil.GetOpponentStone(Moves[^1].Side);

    public static GameLine Of(Match match)
    {
        var handicap = match.Rule.handicap ?? 0;
        var komi = (match.CountsArea ? 2 : 1) * (match.Rule.komi ?? 0) / 100.0 + (handicap > 1 ? handicap : 0);
        Move[] moves = [.. match.Moves.Select(MoveOf)];
        return new GameLine(match.Size, komi, [.. match.Handicap.Select(MoveOf)], moves, moves is [var first, ..] ? first.Side : match.ToMove);
    }

    static Move MoveOf(StoneMove move)
    {
        var side = (StoneColor)(int)move.color!;
        return move.flag == StoneMoveFlag.E_PASS ? Move.Pass(side) : new Move(move.x!.Value, move.y!.Value, side);
    }
}
