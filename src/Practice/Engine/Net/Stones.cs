namespace Mochuan.Practice.Engine.Net;

/// <summary>The stones on a board, made for speed. Points count from the upper left corner, row by row.</summary>
/// <remarks>For one thread at a time: even looking uses the same few arrays.</remarks>
public sealed class Stones
{
    public const byte Empty = 0, Black = 1, White = 2;

    /// <summary>What lies around the board; all of it is the one cell behind the last point.</summary>
    const byte Edge = 3;

    static readonly short[]?[] Neighbours = new short[]?[BoardSize.BS_MAX + 1];

    readonly byte[] cells;
    readonly short[] around, chain, liberties;

    /// <summary>For each point, the number of the last search that came by.</summary>
    readonly int[] seen;
    int search, chainLength, libertyCount;

    public Stones(int size)
    {
        Size = size;
        around = Neighbours[size] ??= FindNeighbours(size);
        cells = new byte[Area + 1];
        cells[Area] = Edge;
        seen = new int[Area + 1];
        chain = new short[Area];
        liberties = new short[Area];
    }

    public int Size { get; }

    public int Area => Size * Size;

    public byte this[int point]
    {
        get => cells[point];
        set => cells[point] = value;
    }

    /// <summary>The stones that the latest <see cref="Look"/> found.</summary>
    public ReadOnlySpan<short> Chain => chain.AsSpan(0, chainLength);

    public ReadOnlySpan<short> Liberties => liberties.AsSpan(0, libertyCount);

    public static byte Other(byte colour) => (byte)(Black + White - colour);

    /// <summary>Four for each point; beyond the edge they are <see cref="Area"/>.</summary>
    public ReadOnlySpan<short> Around(int point) => around.AsSpan(4 * point, 4);

    /// <summary>Tells positions apart.</summary>
    public string Key => Encoding.Latin1.GetString(cells);

    public void CopyFrom(Stones other) => other.cells.AsSpan().CopyTo(cells);

    /// <summary>Counts the liberties of the chain on a point. With enough of them it stops, and has not seen the whole chain.</summary>
    public int Look(int point, int enough = int.MaxValue)
    {
        var colour = cells[point];
        search++;
        seen[point] = search;
        chain[0] = (short)point;
        chainLength = 1;
        libertyCount = 0;
        for (var i = 0; i < chainLength; i++)
            foreach (var next in Around(chain[i]))
            {
                if (seen[next] == search)
                    continue;
                seen[next] = search;
                if (cells[next] == colour)
                    chain[chainLength++] = next;
                else if (cells[next] == Empty)
                {
                    liberties[libertyCount++] = next;
                    if (libertyCount == enough)
                        return libertyCount;
                }
            }
        return libertyCount;
    }

    /// <summary>Whether a stone here would have a liberty, if only by what it takes. Ko is another matter.</summary>
    public bool CanLive(int point, byte colour)
    {
        foreach (var next in Around(point))
            if (cells[next] == Empty)
                return true;
        foreach (var next in Around(point))
            if (cells[next] != Edge && Look(next, enough: 2) > 1 == (cells[next] == colour))
                return true;
        return false;
    }

    /// <summary>Puts a stone that can live and takes what has no liberty left. Tells how many stones it took, and one of them.</summary>
    public int Play(int point, byte colour, out int taken)
    {
        cells[point] = colour;
        var count = 0;
        taken = -1;
        foreach (var next in Around(point))
            if (cells[next] == Other(colour) && Look(next, enough: 1) == 0)
            {
                foreach (var stone in Chain)
                    cells[stone] = Empty;
                count += chainLength;
                taken = next;
            }
        return count;
    }

    /// <summary>Lifts what has no liberty. A photo may show stones that their taker has not lifted yet.</summary>
    public void LiftTaken()
    {
        for (var point = 0; point < Area; point++)
            if (cells[point] != Empty && Look(point, enough: 1) == 0)
                foreach (var stone in Chain)
                    cells[stone] = Empty;
    }

    static short[] FindNeighbours(int size)
    {
        var found = new short[4 * size * size];
        for (var point = 0; point < size * size; point++)
        {
            var (y, x) = Math.DivRem(point, size);
            (int X, int Y)[] around = [(x, y - 1), (x - 1, y), (x + 1, y), (x, y + 1)];
            foreach (var (index, next) in around.Index())
                found[4 * point + index] = (short)(next.X < 0 || next.Y < 0 || next.X == size || next.Y == size ? size * size : next.Y * size + next.X);
        }
        return found;
    }
}
