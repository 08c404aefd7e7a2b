namespace Mochuan.Problems;

/// <summary>Sets of points in the top right corner of a board, a bit each. x counts from the right edge, y from the top.</summary>
static class Grid
{
    const int Width = 11, Height = 9;

    /// <summary>A spare column keeps the rows apart when a set is shifted.</summary>
    const int Stride = Width + 1;

    public static readonly Points All = Box(0, 0, Width, Height);
    public static readonly Points FirstLine = Box(0, 0, Width, 1) | Box(0, 0, 1, Height);

    public static Points At(int x, int y) => x is >= 0 and < Width && y is >= 0 and < Height ? Points.One << (y * Stride + x) : 0;

    public static Points Box(int x, int y, int width, int height) =>
        Enumerable.Range(0, width * height).Select(i => At(x + i % width, y + i / width)).Union();

    public static Points Union(this IEnumerable<Points> sets) => sets.Aggregate(Points.Zero, (all, set) => all | set);

    public static (int X, int Y) Place(this Points point) => ((int)Points.TrailingZeroCount(point) % Stride, (int)Points.TrailingZeroCount(point) / Stride);

    public static int Count(this Points set) => (int)Points.PopCount(set);

    public static bool Meets(this Points set, Points other) => (set & other) != 0;

    public static Points First(this Points set) => set & (~set + 1);

    public static IEnumerable<Points> Each(this Points set)
    {
        for (; set != 0; set &= set - 1)
            yield return set.First();
    }

    /// <summary>The points next to a set along the lines.</summary>
    public static Points Beside(this Points set) => (set << 1 | set >> 1 | set << Stride | set >> Stride) & All & ~set;

    /// <summary>The points next to a set, diagonally too.</summary>
    public static Points Around(this Points set)
    {
        var wide = (set | set << 1 | set >> 1) & All;
        return (wide | wide << Stride | wide >> Stride) & All & ~set;
    }

    /// <summary>What is connected to the seed within a set.</summary>
    public static Points Chain(this Points set, Points seed)
    {
        for (Points more; (more = seed.Beside() & set) != 0;)
            seed |= more;
        return seed;
    }

    public static IEnumerable<Points> Chains(this Points set)
    {
        while (set != 0)
        {
            var chain = set.Chain(set.First());
            set &= ~chain;
            yield return chain;
        }
    }

    public static Points Map(this Points set, Func<int, int, Points> move) => set.Each().Select(Place).Select(at => move(at.X, at.Y)).Union();

    public static string Sgf(this Points point) => $"{(char)('s' - point.Place().X)}{(char)('a' + point.Place().Y)}";

    public static string Vertex(this Points point) => $"{"TSRQPONMLKJ"[point.Place().X]}{19 - point.Place().Y}";
}
