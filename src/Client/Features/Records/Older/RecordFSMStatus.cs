namespace Mochuan.Client.Features.Records;

/// <summary>What the board of the older record scene shows.</summary>
public enum RecordFSMStatus
{
    Read,
    TryState,

    /// <summary>The AI's line for a move of the record.</summary>
    ShowOriginalOrlenState,

    /// <summary>The AI's line for a tried position.</summary>
    ShowTryOrlenState,

    /// <summary>Moves tried within a line of the AI.</summary>
    TryInTryState,
}
