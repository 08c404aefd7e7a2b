namespace Mochuan.Rules.Model;

/// <summary>The kind of a game, as the servers number it.</summary>
public enum GameType
{
    GT_UNKNOWN = 0,
    /// <summary>A ranked game.</summary>
    GT_PROMOTION = 1,
    GT_FRIENDLY = 2,
    GT_MATCH = 3,
    GT_LIVE = 4,
    GT_EXPLAIN = 5,
    GT_TOURNAMENT = 6,
    GT_AI = 7,
    /// <summary>A game against the AI that the user has asked for.</summary>
    GT_PLAY_AI = 18,
    GT_FLY_CCUTTRT_ChALLENGE = 19,
    GT_GUESS_NEXT_HAND = 23,
}
