namespace Mochuan.Client.Model;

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
}
