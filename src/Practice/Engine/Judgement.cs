namespace Mochuan.Practice.Engine;

/// <summary>Who owns each point of a position.</summary>
/// <param name="Position">The stones, on a grid of 19 by 19, row by row from the top: "1" black, "2" white, "0" none.</param>
/// <param name="Owners">The owners in the same form; a dead stone's point belongs to the other side.</param>
public sealed record Judgement(string Position, string Owners)
{
    const char Black = Grid.Black, White = Grid.White;

    /// <summary>Living stones and territory; a neutral point counts half. In the middle of a game, what Black may expect to get.</summary>
    public float BlackArea { get; init; }

    /// <summary>Territory without the captures that lie on it.</summary>
    public int BlackPoints => Territory(Black);
    public int WhitePoints => Territory(White);

    public int BlackDead => Dead(Black);
    public int WhiteDead => Dead(White);

    /// <summary>Points that belong to nobody.</summary>
    public int Neutral { get; init; }

    /// <summary>The borders are closed, and only few points belong to nobody: the game can be counted.</summary>
    public bool IsSettled { get; init; }

    /// <summary>Whether what a client has sent is a position at all.</summary>
    public static bool IsPosition(string? position, long? boardSize) =>
        position is { Length: BoardSize.BS_CELLS_MAX } && !position.AsSpan().ContainsAnyExcept("012") && boardSize is >= 2 and <= BoardSize.BS_MAX;

    /// <summary>Only the stones were counted, since the engine has failed: no game may end by it.</summary>
    public bool IsGuess { get; init; }

    public static Judgement Of(string position, string owners, int boardSize)
    {
        var black = owners.Count(owner => owner == Black);
        var neutral = boardSize * boardSize - black - owners.Count(owner => owner == White);
        var isSettled = neutral <= boardSize / 2 && Borders.AreClosed(position, owners, boardSize);
        return new Judgement(position, owners) { BlackArea = black + neutral / 2f, Neutral = neutral, IsSettled = isSettled };
    }

    int Territory(char side) => Owners.Zip(Position).Count(point => point.First == side && point.Second != side);

    int Dead(char side) => Owners.Zip(Position).Count(point => point.Second == side && point.First != side && point.First != Grid.Empty);
}
