namespace Mochuan.Rules.Model;

/// <summary>What a tap or a command would do in a room now: the answer to every question of what a user may do.</summary>
public enum SetPutType
{
    SPT_INVALID = 0,
    /// <summary>An action of the game itself: a move, a pass, a request.</summary>
    SPT_CHESS = 1,
    SPT_EXPLAIN = 2,
    SPT_EXPLAIN_REF_POINT = 3,
    SPT_BOARDCAST = 4,
    SPT_RESEARCH = 5,
    /// <summary>A move of a study variation.</summary>
    SPT_REF_INPUT = 6,
    SPT_REF_INPUT_REF_POINT = 7,
    SPT_CHESSBOOK = 8,
    SPT_NAVIGATE = 9,
    /// <summary>Navigation that everybody in the room follows.</summary>
    SPT_NAVIGATE_REMOTE = 10,
    SPT_REPLAY = 11,
    SPT_REPLAY_REF_POINT = 12,
    /// <summary>A pass out of turn.</summary>
    SPT_INVALID_SKIP_ROUND = 13,
    /// <summary>A take-back out of turn.</summary>
    SPT_INVALID_RETRACT = 14,
    SPT_INVALID_APPLY_CALC = 15,
    /// <summary>Marking dead stones.</summary>
    SPT_CLEARDEAD = 16,
}
