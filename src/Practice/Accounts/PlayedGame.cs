using System.Text.Json.Serialization;

namespace Mochuan.Practice.Accounts;

/// <summary>A finished game, as the lists and the players' history need it.</summary>
public sealed class PlayedGame
{
    public long Id { get; init; }
    public string Title { get; init; } = "";
    public long Black { get; init; }
    public long White { get; init; }
    public int BoardSize { get; init; }
    public bool CountsArea { get; init; }

    /// <summary>1 black, 2 white, 0 nobody.</summary>
    public int Winner { get; init; }
    public int Points { get; init; }
    public int Reason { get; init; }
    public int PlayingType { get; init; }
    public int MoveCount { get; init; }
    public DateTime Started { get; init; }
    public DateTime Ended { get; init; }

    /// <summary>The stones at the end, on a grid of 19 by 19.</summary>
    public string Position { get; init; } = "";
    public string Sgf { get; init; } = "";

    [JsonIgnore]
    public long WinnerUid => Winner switch
    {
        1 => Black,
        2 => White,
        _ => 0,
    };

    public bool IsOf(long uid) => uid == Black || uid == White;
}
