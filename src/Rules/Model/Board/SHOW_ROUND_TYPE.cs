namespace Mochuan.Rules.Model;

/// <summary>Which moves carry their numbers on a board.</summary>
public enum SHOW_ROUND_TYPE
{
    NO_ROUND = 0,
    ALL_ROUND = 1,
    /// <summary>As many of the latest as the board is told.</summary>
    LAST_ROUND = 2,
}
