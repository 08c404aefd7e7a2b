namespace Mochuan.Rules.Model;

/// <summary>The rule a game is played and counted under.</summary>
public enum ChessRule
{
    UNKOWN = 0,
    CHINA = 1,
    JAPAN = 2,
    /// <summary>The capture game: four stones in the centre, white moves first.</summary>
    CHIZI = 3,
}
