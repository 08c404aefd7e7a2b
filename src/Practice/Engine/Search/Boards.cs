using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>Between the games of the service and the boards of the net.</summary>
static class Boards
{
    public static byte Colour(StoneColor side) => side == StoneColor.SC_BLACK ? Stones.Black : Stones.White;

    public static StoneColor Side(byte colour) => colour == Stones.Black ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;

    public static int PointOf(Move move, int size) => move.IsPass ? size * size : move.Y * size + move.X;

    public static Move MoveOf(int point, int size, byte colour) => point == size * size ? Move.Pass(Side(colour)) : new(point % size, point / size, Side(colour));

    public static Standing StandingOf(Worth worth) => Standing.Of(worth.Lead, worth.Win);

    /// <param name="grid">The stones as <see cref="Grid"/> writes them.</param>
    public static Stones StonesOf(string grid, int size)
    {
        var stones = new Stones(size);
        for (var point = 0; point < stones.Area; point++)
            stones[point] = (byte)(grid[Grid.Point(point % size, point / size)] - Grid.Empty);
        return stones;
    }

    /// <summary>A text as <see cref="Grid"/> writes them, with the letters of the points.</summary>
    public static string GridOf(int size, Func<int, char> letter)
    {
        var grid = new char[BoardSize.BS_CELLS_MAX];
        grid.AsSpan().Fill(Grid.Empty);
        for (var point = 0; point < size * size; point++)
            grid[Grid.Point(point % size, point / size)] = letter(point);
        return new string(grid);
    }

    public static char Letter(byte colour) => (char)(Grid.Empty + colour);

    public static Position PositionOf(GameLine line)
    {
        // The net counts area. In territory the same game is half a point worse for Black on average.
        var position = new Position(line.Size) { Komi = (float)line.Komi + (line.CountsArea ? 0 : 0.5f) };
        foreach (var stone in line.SetUp)
            position.Stones.Play(PointOf(stone, line.Size), Colour(stone.Side), out _);
        HashSet<(string Stones, byte ToMove)> earlier = [];
        foreach (var move in line.Moves)
        {
            position.ToMove = Colour(move.Side);
            earlier.Add((position.Stones.Key, position.ToMove));
            position.Play(PointOf(move, line.Size));
        }
        position.ToMove = Colour(line.ToMove);
        position.Repetitions = RepetitionsIn(position, line, earlier);
        return position;
    }

    /// <summary>A stone can only bring back a position in which its side had one there: other points need no look.</summary>
    static int[] RepetitionsIn(Position position, GameLine line, HashSet<(string Stones, byte ToMove)> earlier)
    {
        var after = new Position(position.Size);
        return
        [
            .. line.SetUp.Concat(line.Moves)
                .Where(move => !move.IsPass && Colour(move.Side) == position.ToMove)
                .Select(move => PointOf(move, line.Size))
                .Distinct()
                .Where(point => position.Allows(point) && Repeats(point)),
        ];

        bool Repeats(int point)
        {
            after.CopyFrom(position);
            after.Play(point);
            return earlier.Contains((after.Stones.Key, after.ToMove));
        }
    }
}
