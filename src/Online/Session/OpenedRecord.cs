namespace Mochuan.Online;

/// <summary>A stored game record as the replay page gets it: its file, and what the list knew of it.</summary>
public sealed record OpenedRecord
{
    public ulong Id { get; init; }

    public string Path { get; init; } = "";

    public PCChessBookPlayerInfo Players { get; init; } = new();

    public int GameType { get; init; }

    public int RoomType { get; init; }

    /// <summary>How the game ended where the record's own file does not say it; 0 where it does.</summary>
    public int Result { get; init; }

    /// <summary>The kind of AI review that there is.</summary>
    public int Review { get; init; }

    /// <summary>Opened for the review right after the game.</summary>
    public bool IsFupan { get; init; }
}
