namespace Mochuan.Client.Features.Lad;

/// <summary>The questions that lessons on nine lines ask about liberties.</summary>
public sealed partial class ChessBoardModel
{
    const int LessonLines = BoardSize.BS_9;

    static readonly (int X, int Y)[] Directions = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    public int GetQiCount(StoneColor color) => GetQiPos(color).Count;

    /// <summary>Whether a stone of the colour would have a single liberty there.</summary>
    public bool IsTigerMouth(int x, int y, StoneColor color) =>
        Board.CanMoveAt(x, y) && Directions.Count(step => !Board.CanMoveAt(x + step.X, y + step.Y) && StoneAt(x + step.X, y + step.Y) != color) == 3;

    /// <summary>The playable points whose first occupied neighbour has the colour.</summary>
    public List<(int X, int Y)> GetQiPos(StoneColor color) =>
    [
        .. from x in Enumerable.Range(0, LessonLines)
           from y in Enumerable.Range(0, LessonLines)
           where Board.CanMoveAt(x, y) && Occupied(x, y).FirstOrDefault().Stone == color
           select (x, y),
    ];

    /// <summary>How many stones of a colour touch a point, and where the last of them lies.</summary>
    public (bool Found, (int X, int Y) Direction, int Count) IsQi(int x, int y, StoneColor color)
    {
        var stones = Occupied(x, y).Where(neighbour => neighbour.Stone == color).ToList();
        return (stones.Count > 0, stones.LastOrDefault().Direction, stones.Count);
    }

    IEnumerable<((int X, int Y) Direction, StoneColor Stone)> Occupied(int x, int y) =>
        from step in Directions
        let at = (X: x + step.X, Y: y + step.Y)
        where at is ( >= 0 and < LessonLines, >= 0 and < LessonLines) && !Board.CanMoveAt(at.X, at.Y)
        select (step, StoneAt(at.X, at.Y));

    StoneColor StoneAt(int x, int y)
    {
        Board.GetData(out _, out var cells, out _);
        return Board.IsOnBoard(x, y) ? cells[y, x].stone : StoneColor.SC_NONE;
    }
}
