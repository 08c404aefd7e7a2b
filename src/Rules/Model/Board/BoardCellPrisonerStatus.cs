namespace Mochuan.Rules.Model;

/// <summary>What a point counts as at the end of a game.</summary>
public enum BoardCellPrisonerStatus
{
    BCPS_NONE = 0,
    BCPS_BLACK_STONE = 1,
    BCPS_WHITE_STONE = 2,
    BCPS_BLACK_SPACE = 3,
    BCPS_WHITE_SPACE = 4,
    /// <summary>A dead white stone, black's prisoner.</summary>
    BCPS_BLACK_PRISONER = 5,
    /// <summary>A dead black stone, white's prisoner.</summary>
    BCPS_WHITE_PRISONER = 6,
    BCPS_NEITHER = 7,
}
