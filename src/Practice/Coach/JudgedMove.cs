namespace Mochuan.Practice.Coach;

/// <summary>A move as its game's curve sees it. The first move has the index 0.</summary>
public sealed record JudgedMove(Curve Curve, int Index)
{
    /// <summary>In points. The engine puts usual openings within 3 of its best, and a stone on the first line at 4 to 10.</summary>
    const double SmallLoss = 3, FaultInTheOpening = 4, FaultLater = 10;

    public double RateLost => Math.Round(Curve.RateLost(Index), 3);

    public double PointsLost => Curve.PointsLost(Index);

    /// <summary>In the opening of a large board even a wasted move hardly changes the chances: there the points tell.</summary>
    public int Grade => PointsLost > SmallLoss && !FitsTheAi ? Math.Max(GradeByRate, GradeByPoints) : GradeByRate;

    public bool ThrowsChancesAway => GradeByRate == MoveGrade.Fault;

    /// <summary>In a decided game no move changes the chances, so the points count too.</summary>
    public bool IsGood => Grade <= MoveGrade.Excellent && PointsLost <= SmallLoss;

    public bool IsSound => Grade <= MoveGrade.Good;

    public bool IsFault => Grade == MoveGrade.Fault;

    public bool FitsTheAi => Curve.Candidates(Index).Any(candidate => candidate.Move == Move);

    /// <summary>0 in the opening, 1 in the middle game, 2 in the endgame: on 19 lines these begin with moves 50 and 150.</summary>
    public int Phase => (Index * 361.0 / (Curve.Game.Size * Curve.Game.Size)) switch { < 50 => 0, < 150 => 1, _ => 2 };

    /// <summary>Played within two lines of the opponent's last stone.</summary>
    public bool IsCloseFight => Index > 0 && Curve.Game.Moves[Index - 1] is var before && Math.Abs(before.X - Move.X) + Math.Abs(before.Y - Move.Y) <= 2;

    int GradeByRate => RateLost <= 0 ? MoveGrade.Best : MoveGrade.OfLoss(RateLost, 0.03, 0.07, 0.15);

    int GradeByPoints => PointsLost > (Phase == 0 ? FaultInTheOpening : FaultLater) ? MoveGrade.Fault : MoveGrade.Poor;

    Move Move => Curve.Game.Moves[Index];
}
