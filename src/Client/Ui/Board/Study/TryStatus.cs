namespace Mochuan.Client.Ui.Board;

/// <summary>What a board shows on which moves may be tried.</summary>
public enum TryStatus
{
    /// <summary>The game itself.</summary>
    TS_LIVE = 0,

    /// <summary>A copy of it, to look back on.</summary>
    TS_ORIGIN = 1,

    /// <summary>A variation of the user's own on that copy.</summary>
    TS_AI_TRY = 3,
}
