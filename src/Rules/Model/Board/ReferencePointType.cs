namespace Mochuan.Rules.Model;

/// <summary>The kind of a mark on the board.</summary>
public enum ReferencePointType
{
    RPT_NONE = 0,
    RPT_ALPHABET = 1,
    RPT_NUMBER = 2,
    RPT_TRIANGLE = 3,
    RPT_SQUARE = 4,
    RPT_CIRCLE = 5,
    RPT_X = 6,
    RPT_ARROW = 7,
    RPT_SENTE = 8,
    RPT_EXPLAIN = 9,
    RPT_HANDNUM = 10,
    RPT_Boomb = 11,
    RPT_String = 12,
    RPT_HANDNUM_INDEX = 13,
}
