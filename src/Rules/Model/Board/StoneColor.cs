namespace Mochuan.Rules.Model;

/// <summary>What stands on a point, whose turn it is, or who won.</summary>
public enum StoneColor
{
    SC_NONE = 0,
    SC_BLACK = 1,
    SC_WHITE = 2,
    SC_BOTH = 3,
    /// <summary>A game without a result.</summary>
    SC_INVALID = 4,
    SC_BlackPass = 5,
    SC_WhitePass = 6,
}
