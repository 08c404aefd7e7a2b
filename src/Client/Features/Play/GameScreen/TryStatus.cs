namespace Mochuan.Client.Features.Play;

/// <summary>What the board of the play screen shows.</summary>
public enum TryStatus
{
    /// <summary>The running game.</summary>
    TS_LIVE = 0,

    /// <summary>A copy of it, to look back on.</summary>
    TS_ORIGIN = 1,

    /// <summary>A variation of the user's own on that copy.</summary>
    TS_AI_TRY = 3,
}
