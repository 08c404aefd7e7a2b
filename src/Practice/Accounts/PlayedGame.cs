namespace Mochuan.Practice.Accounts;

/// <summary>A finished game, as the lists and the players' history need it.</summary>
public sealed class PlayedGame
{
    public long Id { get; init; }
    public long Black { get; init; }
    public long White { get; init; }
    public int BoardSize { get; init; }
    public int Winner { get; init; }
    public int Points { get; init; }
    public int Reason { get; init; }
    public int FieldId { get; init; }
    public int PlayingType { get; init; }
    public int MoveCount { get; init; }
    public DateTime Started { get; init; }
    public DateTime Ended { get; init; }
    public string Sgf { get; init; } = "";
}
