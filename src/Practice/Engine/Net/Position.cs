namespace Mochuan.Practice.Engine.Net;

/// <summary>A position as the net is shown it: the stones, whose turn it is, ko, the latest moves and komi.</summary>
public sealed class Position(int size)
{
    /// <summary>How many of the latest moves the net is shown.</summary>
    public const int Remembered = 5;

    /// <summary>No point; stands for no ko and for a move that was not played.</summary>
    public const int None = -1;

    readonly int[] latest = [None, None, None, None, None];

    public Stones Stones { get; } = new(size);

    public int Size => size;

    /// <summary>A pass is written as the point behind the last one.</summary>
    public int Pass => size * size;

    public byte ToMove { get; set; } = Stones.Black;

    /// <summary>Where one stone may not be taken back at once.</summary>
    public int Ko { get; private set; } = None;

    /// <summary>Where a stone would bring back an older position, and so an endless game. Known for the last position of a game only.</summary>
    public int[] Repetitions { get; set; } = [];

    /// <summary>In points, for White, under a rule that counts area.</summary>
    public float Komi { get; set; }

    /// <summary>The latest moves of both sides, the last one first.</summary>
    public ReadOnlySpan<int> Latest => latest;

    public void Clear()
    {
        for (var point = 0; point < Pass; point++)
            Stones[point] = Stones.Empty;
        latest.AsSpan().Fill(None);
        (Ko, ToMove, Repetitions) = (None, Stones.Black, []);
    }

    public void CopyFrom(Position other)
    {
        Stones.CopyFrom(other.Stones);
        other.latest.AsSpan().CopyTo(latest);
        (ToMove, Ko, Komi, Repetitions) = (other.ToMove, other.Ko, other.Komi, other.Repetitions);
    }

    /// <summary>Becomes the other position as it looks from another side of the board.</summary>
    /// <param name="view">One of <see cref="Views"/>.</param>
    public void CopyFrom(Position other, ReadOnlySpan<short> view)
    {
        for (var point = 0; point < Pass; point++)
            Stones[view[point]] = other.Stones[point];
        for (var move = 0; move < Remembered; move++)
            latest[move] = other.latest[move] == None ? None : view[other.latest[move]];
        (ToMove, Ko, Komi, Repetitions) = (other.ToMove, other.Ko == None ? None : view[other.Ko], other.Komi, []);
    }

    public bool Allows(int move) =>
        move == Pass || (Stones[move] == Stones.Empty && move != Ko && Array.IndexOf(Repetitions, move) < 0 && Stones.CanLive(move, ToMove));

    /// <summary>Plays an allowed move, or a pass.</summary>
    public void Play(int move)
    {
        (Ko, Repetitions) = (None, []);
        if (move != Pass && Stones.Play(move, ToMove, out var taken) == 1 && Stones.Look(move) == 1 && Stones.Chain.Length == 1)
            Ko = taken;
        latest.AsSpan(0, Remembered - 1).CopyTo(latest.AsSpan(1));
        latest[0] = move;
        ToMove = Stones.Other(ToMove);
    }
}
