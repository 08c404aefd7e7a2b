namespace Mochuan.Practice.Engine.Net;

/// <summary>Writes a position as the planes that the net reads: one number a point, row by row, plane after plane.</summary>
/// <remarks>All is seen by the side to move. For one thread at a time.</remarks>
public sealed class Planes(int size)
{
    /// <summary>The numbers of the planes.</summary>
    /// <remarks>
    /// A stone stands on <see cref="Own"/> or <see cref="Others"/>, or on one of the three planes behind it, when its chain has two, three or more liberties.
    /// <see cref="Lost"/> marks chains of one's own that a ladder catches, <see cref="Caught"/> those of the other side, and <see cref="Catching"/> the moves that begin it.
    /// </remarks>
    public const int Board = 0, Own = 1, Others = 5, Ko = 9, Latest = 10, Lost = 15, Caught = 16, Catching = 17, Komi = 18, AfterPass = 19, Count = 20;

    /// <summary>Komi is divided by this.</summary>
    public const float KomiScale = 20;

    const int MostLiberties = 4;

    readonly int area = size * size;
    readonly Ladders ladders = new(size);
    readonly short[] chain = new short[size * size];
    readonly bool[] isDone = new bool[size * size];

    public void Write(Position position, Span<float> to)
    {
        to.Clear();
        to.Slice(Board * area, area).Fill(1);
        to.Slice(Komi * area, area).Fill((position.ToMove == Stones.White ? position.Komi : -position.Komi) / KomiScale);
        WriteChains(position, to);
        if (position.Ko != Position.None)
            to[Ko * area + position.Ko] = 1;
        for (var i = 0; i < Position.Remembered; i++)
            if (position.Latest[i] is var move && move != Position.None && move != position.Pass)
                to[(Latest + i) * area + move] = 1;
        if (position.Latest[0] == position.Pass)
            to.Slice(AfterPass * area, area).Fill(1);
    }

    void WriteChains(Position position, Span<float> to)
    {
        var stones = position.Stones;
        isDone.AsSpan().Clear();
        for (var point = 0; point < area; point++)
        {
            if (isDone[point] || stones[point] == Stones.Empty)
                continue;
            var isOwn = stones[point] == position.ToMove;
            var liberties = stones.Look(point);
            stones.Chain.CopyTo(chain);
            var found = chain.AsSpan(0, stones.Chain.Length);
            var plane = (isOwn ? Own : Others) + Math.Min(liberties, MostLiberties) - 1;
            foreach (var stone in found)
            {
                isDone[stone] = true;
                to[plane * area + stone] = 1;
            }
            if (liberties > 2 || !IsCaught(stones, point, liberties, out var move))
                continue;
            foreach (var stone in found)
                to[(isOwn ? Lost : Caught) * area + stone] = 1;
            if (!isOwn && move != Position.None)
                to[Catching * area + move] = 1;
        }
    }

    bool IsCaught(Stones stones, int point, int liberties, out int move)
    {
        move = liberties == 2 ? ladders.Catch(stones, point) : Position.None;
        return liberties == 2 ? move != Position.None : !ladders.Escapes(stones, point);
    }
}
