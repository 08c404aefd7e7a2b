using proto.game;

namespace Mochuan.Practice.Storage;

/// <summary>A game that is being played. Board, captures and used knives follow from its moves.</summary>
public sealed record RunningGame
{
    /// <summary>The time in the room's key.</summary>
    public long Id { get; init; }
    public int RoomId { get; init; }

    /// <summary>The time in the room's first key.</summary>
    public long Opened { get; init; }

    /// <summary>Counts the games of the room, from 1.</summary>
    public int Number { get; init; }
    public required GameRule Rule { get; init; }
    public required FieldCfg Field { get; init; }
    public InviteType InviteType { get; init; }
    public (long Uid, int Wins)? Champion { get; init; }

    /// <summary>Set-up stones, moves and passes.</summary>
    public string Sgf { get; init; } = "";

    /// <summary>How many changes the players have been told of.</summary>
    public int Stamp { get; init; }
    public IReadOnlyList<Knife> Knives { get; init; } = [];

    /// <summary>The players may still choose a multiple.</summary>
    public bool IsChoosing { get; init; }
    public (QuestionKind Kind, long Asker)? Question { get; init; }

    /// <summary>The position is being counted, or the players look at the count: how the game will end by it.</summary>
    public ENGameEndReason? Counting { get; init; }

    /// <summary>Whoever has invited comes first.</summary>
    public IReadOnlyList<RunningSeat> Seats { get; init; } = [];
}
