namespace Mochuan.Practice.Engine;

/// <summary>Judges positions without the engine: rough while a game runs, and good enough to count a finished one.</summary>
static class SimpleJudge
{
    const int Endings = 200;

    /// <summary>A stone that is gone in more than this share of random endings is dead.</summary>
    const double Dead = 0.5;

    /// <summary>Where both sides can get to a point, the nearer one owns it from this distance at most.</summary>
    const int Reach = 2;

    const int Unreached = int.MaxValue;

    public static Judgement Judge(string position, int size)
    {
        var living = new Sketch(position, size);
        var losses = new int[position.Length];
        // A fixed seed: one position always gets the same judgement.
        var chance = new Random(0);
        for (var ending = 0; ending < Endings; ending++)
        {
            var end = new Sketch(position, size);
            end.PlayOut(ending % 2 == 0 ? Sketch.Black : Sketch.White, chance);
            foreach (var point in end.Points.Where(point => end[point] != position[point]))
                losses[point]++;
        }
        foreach (var point in living.Points.Where(point => losses[point] > Dead * Endings))
            living[point] = Sketch.Empty;
        return Divide(position, living, size);
    }

    /// <summary>Gives a side the neutral points that the other cannot get to.</summary>
    public static string Enclose(string owners, int size)
    {
        var board = new Sketch(owners, size);
        var (black, white) = (Distances(board, Sketch.Black), Distances(board, Sketch.White));
        var enclosed = owners.ToCharArray();
        foreach (var point in board.Points.Where(point => (black[point] == Unreached) != (white[point] == Unreached)))
            enclosed[point] = white[point] == Unreached ? Sketch.Black : Sketch.White;
        return new string(enclosed);
    }

    static Judgement Divide(string position, Sketch living, int size)
    {
        var (black, white) = (Distances(living, Sketch.Black), Distances(living, Sketch.White));
        var haveBothPlayed = position.Contains(Sketch.Black) && position.Contains(Sketch.White);
        var owners = position.ToCharArray();
        foreach (var point in living.Points)
            owners[point] = Owns(black[point], white[point]) ? Sketch.Black : Owns(white[point], black[point]) ? Sketch.White : Sketch.Empty;
        return Judgement.Of(position, new string(owners), size);

        bool Owns(int own, int other) => own < other && (own <= Reach || (other == Unreached && haveBothPlayed));
    }

    /// <summary>Steps from the nearest stone of a side, over empty points.</summary>
    static int[] Distances(Sketch board, char side)
    {
        var distances = new int[BoardSize.BS_CELLS_MAX];
        var next = new Queue<int>(board.Points.Where(point => board[point] == side));
        foreach (var point in board.Points.Where(point => board[point] != side))
            distances[point] = Unreached;
        while (next.TryDequeue(out var from))
            foreach (var to in board.Neighbours(from))
                if (board[to] == Sketch.Empty && distances[to] == Unreached)
                {
                    distances[to] = distances[from] + 1;
                    next.Enqueue(to);
                }
        return distances;
    }
}
