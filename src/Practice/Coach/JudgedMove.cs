namespace Mochuan.Practice.Coach;

/// <summary>A move as its game's curve sees it. The first move has the index 0.</summary>
sealed record JudgedMove(Curve Curve, int Index)
{
    const int Best = 3, Excellent = 4, Fair = 5, Poor = 6, Mistake = 7;

    /// <summary>The grades as clients number them.</summary>
    public static readonly int[] Grades = [Best, Excellent, Fair, Poor, Mistake];

    public double RateLost => Math.Round(Curve.RateLost(Index), 3);

    public int Grade => RateLost switch { <= 0 => Best, <= 0.03 => Excellent, <= 0.07 => Fair, <= 0.15 => Poor, _ => Mistake };

    /// <summary>In a decided game no move changes the chances, so the points count too.</summary>
    public bool IsGood => Grade <= Excellent && Curve.PointsLost(Index) <= 3;

    public bool IsSound => Grade <= Fair;

    public bool IsFault => Grade == Mistake;

    public bool FitsTheAi => Curve.Candidates(Index).Any(candidate => candidate.Move == Move);

    /// <summary>0 in the opening, 1 in the middle game, 2 in the endgame: on 19 lines these begin with moves 50 and 150.</summary>
    public int Phase => (Index * 361.0 / (Curve.Game.Size * Curve.Game.Size)) switch { < 50 => 0, < 150 => 1, _ => 2 };

    /// <summary>Played within two lines of the opponent's last stone.</summary>
    public bool IsCloseFight => Index > 0 && Curve.Game.Moves[Index - 1] is var before && Math.Abs(before.X - Move.X) + Math.Abs(before.Y - Move.Y) <= 2;

    Move Move => Curve.Game.Moves[Index];
}
