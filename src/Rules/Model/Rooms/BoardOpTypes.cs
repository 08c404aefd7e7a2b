namespace Mochuan.Rules.Model;

/// <summary>What a board is used for: stepping through the record, trying moves, or a commentator's stones and marks.</summary>
public enum BoardOpTypes
{
    BOT_NAV = 0,
    BOT_TRY = 1,
    BOT_WHITE_FIRST = 2,
    BOT_BLACK_FIRST = 3,
    BOT_ALL_WHITE = 4,
    BOT_ALL_BLACK = 5,
    BOT_RP_ALPHABET = 6,
    BOT_RP_NUMBER = 7,
    BOT_RP_TRIANGLE = 8,
    BOT_RP_CIRCLE = 9,

    // The modes in which a tap puts a stone, and those in which it puts a mark.
    BOT_EXPLAIN_PUT_FIRST = BOT_TRY,
    BOT_EXPLAIN_PUT_LAST = BOT_ALL_BLACK,
    BOT_EXPLAIN_RP_FIRST = BOT_RP_ALPHABET,
    BOT_EXPLAIN_RP_LAST = BOT_RP_CIRCLE,
}
