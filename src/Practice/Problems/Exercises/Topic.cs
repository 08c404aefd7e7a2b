namespace Mochuan.Practice.Problems;

/// <summary>What a problem teaches. The numbers are part of the problems' ids.</summary>
public enum Topic
{
    Capture = 1,
    Race = 2,
    LiveInCorner = 3,
    KillInCorner = 4,
    LiveOnSide = 5,
    KillOnSide = 6,
    Sacrifice = 7,
}
