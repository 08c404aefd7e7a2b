namespace Mochuan.Practice.Engine;

/// <summary>A position to try things on, made for speed: it knows liberties and captures, but neither ko nor whose turn it is.</summary>
/// <remarks>Points are places in the grid of 19 by 19 that positions are written on.</remarks>
sealed class Sketch
{
    public const char Empty = '0', Black = '1', White = '2';

    readonly char[] cells;
    readonly int[][] neighbours;

    /// <summary>For each point, the number of the last search that came by.</summary>
    readonly int[] seen = new int[BoardSize.BS_CELLS_MAX];
    readonly List<int> chain = [];
    int search;

    public Sketch(string position, int size)
    {
        cells = position.ToCharArray();
        Points = [.. Enumerable.Range(0, size * size).Select(point => Point(point % size, point / size))];
        neighbours = new int[cells.Length][];
        foreach (var point in Points)
        {
            var (y, x) = Math.DivRem(point, BoardSize.BS_MAX);
            (int X, int Y)[] around = [(x - 1, y), (x + 1, y), (x, y - 1), (x, y + 1)];
            neighbours[point] = [.. around.Where(to => to.X >= 0 && to.Y >= 0 && to.X < size && to.Y < size).Select(to => Point(to.X, to.Y))];
        }
    }

    public int[] Points { get; }

    public char this[int point]
    {
        get => cells[point];
        set => cells[point] = value;
    }

    public static int Point(int x, int y) => y * BoardSize.BS_MAX + x;

    public static char Other(char side) => side == Black ? White : Black;

    public int[] Neighbours(int point) => neighbours[point];

    /// <summary>Of the chain on this point; it stops counting when there are enough.</summary>
    public int Liberties(int point, int enough = 3)
    {
        var liberties = 0;
        seen[point] = ++search;
        chain.Clear();
        chain.Add(point);
        for (var i = 0; i < chain.Count; i++)
            foreach (var next in neighbours[chain[i]])
            {
                if (seen[next] == search)
                    continue;
                seen[next] = search;
                if (cells[next] == cells[point])
                    chain.Add(next);
                else if (cells[next] == Empty && ++liberties == enough)
                    return liberties;
            }
        return liberties;
    }

    /// <summary>Surrounded by stones of one side, none of which needs to be connected.</summary>
    public bool IsEye(int point, char side)
    {
        foreach (var next in neighbours[point])
            if (cells[next] != side || Liberties(next, enough: 2) < 2)
                return false;
        return true;
    }

    /// <summary>Goes on at random until only eyes are left, or a ko has been fought for long enough.</summary>
    public void PlayOut(char side, Random chance)
    {
        for (int move = 0, passes = 0; passes < 2 && move < 3 * Points.Length; move++, side = Other(side))
            passes = PlayAnywhere(side, chance) ? 0 : passes + 1;
    }

    bool PlayAnywhere(char side, Random chance)
    {
        var first = chance.Next(Points.Length);
        for (var i = 0; i < Points.Length; i++)
        {
            var point = Points[(first + i) % Points.Length];
            if (cells[point] == Empty && !IsEye(point, side) && Play(point, side))
                return true;
        }
        return false;
    }

    bool Play(int point, char side)
    {
        cells[point] = side;
        foreach (var next in neighbours[point])
            if (cells[next] == Other(side) && Liberties(next, enough: 1) == 0)
                chain.ForEach(stone => cells[stone] = Empty);
        if (Liberties(point, enough: 1) == 0)
            cells[point] = Empty;
        return cells[point] == side;
    }
}
