namespace Mochuan.Practice.Ai;

/// <summary>What a player's own moves show, over several games.</summary>
/// <param name="LossByPhase">Points lost a move: in the opening, the early game, the middle game and the endgame.</param>
/// <param name="RateLoss">Chances lost a move, from 0 to 1.</param>
/// <param name="Contact">The share of the moves that touch a stone of the opponent.</param>
/// <param name="Captures">Stones taken a move.</param>
/// <param name="Height">The line on which a move lies on average; the edge is 1.</param>
sealed record StyleMeasures(double Loss, double[] LossByPhase, double RateLoss, double Contact, double Captures, double Height)
{
    const double Lowest = 60, Span = 40;

    /// <summary>Where the phases end, in moves on 19 lines. Smaller boards reach them sooner.</summary>
    static readonly int[] PhaseEnds = [40, 90, 170, int.MaxValue];

    /// <summary>From 60 to 100, in the order of <see cref="pos_judge_svr.EnQiFengVectorIndex"/>.</summary>
    public double[] Scores =>
    [
        .. LossByPhase.Select(loss => Lowest + Span * Math.Exp(-loss / 4)),
        Lowest + Span * Math.Min(1, Contact + 2 * Captures),
        Lowest + Span * Math.Exp(-RateLoss / 0.06),
    ];

    public static StyleMeasures Of(IReadOnlyList<(Curve Curve, StoneColor Side)> games)
    {
        var moves = games.SelectMany(game => OwnMoves(game.Curve, game.Side)).ToList();
        var loss = moves.Average(move => move.Loss);
        return new StyleMeasures(
            loss,
            // A phase that no game reached is taken to be like the rest.
            [.. PhaseEnds.Select((_, phase) => moves.Where(move => move.Phase == phase).Select(move => move.Loss).DefaultIfEmpty(loss).Average())],
            moves.Average(move => move.RateLoss),
            moves.Average(move => move.Touches ? 1 : 0),
            moves.Average(move => move.Taken),
            moves.Average(move => move.Line));
    }

    static IEnumerable<(int Phase, double Loss, double RateLoss, bool Touches, int Taken, int Line)> OwnMoves(Curve curve, StoneColor side)
    {
        var (game, board) = (curve.Game, curve.Game.After(0).Replay()!);
        board.GetData(out var size, out var cells, out _);
        foreach (var (index, (x, y, mover)) in game.Moves.Index())
        {
            (int X, int Y)[] around = [(x - 1, y), (x + 1, y), (x, y - 1), (x, y + 1)];
            var touches = around.Any(next => board.IsOnBoard(next.X, next.Y) && cells[next.Y, next.X].stone == ChessUtil.GetOpponentStone(mover));
            board.currStone = mover;
            board.PutStone(x, y, out var taken);
            var phase = Array.FindIndex(PhaseEnds, end => index * BoardSize.BS_CELLS_MAX / (size * size) < end);
            if (mover == side)
                yield return (phase, curve.PointsLost(index), curve.RateLost(index), touches, taken, 1 + Math.Min(Math.Min(x, y), size - 1 - Math.Max(x, y)));
        }
    }
}
