namespace Mochuan.Practice.Analysis;

/// <summary>A move as its game's curve sees it. The first move has the index 0.</summary>
public sealed record JudgedMove(Curve Curve, int Index)
{
    /// <summary>In points. So far the engine's estimates go to and fro by themselves, and usual openings lie within it of the best.</summary>
    const double SmallLoss = 3;

    /// <summary>From 1, as the moves of a record are counted.</summary>
    public int Number => Index + 1;

    public double RateLost => Math.Round(Curve.RateLost(Index), 3);

    public double PointsLost => Curve.PointsLost(Index);

    /// <summary>After the last move of a counted game nothing is left to play: it has lost nothing.</summary>
    public int Grade => Curve.Grades.GetWinRateByRound(Index)?.ActualWinrate?.Evalue ?? MoveGrade.Excellent;

    /// <summary>In a decided game no move changes the chances, so the points count too.</summary>
    public bool IsGood => Grade <= MoveGrade.Excellent && PointsLost <= SmallLoss;

    public bool IsSound => Grade <= MoveGrade.Good;

    public bool IsFault => Grade == MoveGrade.Fault;

    public bool FitsTheAi => Curve.Candidates(Index).Any(candidate => candidate.Move == Move);

    /// <summary>0 in the opening, 1 in the middle game, 2 in the endgame: on 19 lines these begin with moves 50 and 150.</summary>
    public int Phase => (Index * 361.0 / (Curve.Game.Size * Curve.Game.Size)) switch { < 50 => 0, < 150 => 1, _ => 2 };

    /// <summary>Played within two lines of the opponent's last stone.</summary>
    public bool IsCloseFight => Index > 0 && Curve.Game.Moves[Index - 1] is var before && Math.Abs(before.X - Move.X) + Math.Abs(before.Y - Move.Y) <= 2;

    Move Move => Curve.Game.Moves[Index];
}
