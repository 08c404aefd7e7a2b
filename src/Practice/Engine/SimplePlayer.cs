using System.Text;

namespace Mochuan.Practice.Engine;

/// <summary>A beginner of our own: takes what can be taken, saves what can be saved, and stays out of its own eyes.</summary>
public sealed class SimplePlayer : IGoPlayer
{
    static readonly (int X, int Y)[] sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    readonly Random random = new();

    public Task<Choice> Choose(Match match)
    {
        var position = match.Position();
        var size = match.Size;
        var own = match.ToMove == StoneColor.SC_BLACK ? '1' : '2';
        var best = Choice.Pass;
        var bestWorth = 0.0;
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                if (!match.CanPlay(x, y))
                    continue;
                var worth = Worth(position, size, x, y, own) + random.NextDouble();
                if (worth > bestWorth)
                    (best, bestWorth) = (new Choice(x, y), worth);
            }
        return Task.FromResult(best);
    }

    static double Worth(string position, int size, int x, int y, char own)
    {
        var neighbours = Neighbours(size, x, y).ToArray();
        if (neighbours.All(point => At(position, point) == own) && neighbours.All(point => Liberties(position, size, point).Count > 1))
            return -1;

        var after = position.Remove(Index(x, y), 1).Insert(Index(x, y), own.ToString());
        double worth = 1;
        foreach (var point in neighbours.Where(point => At(position, point) != '0'))
        {
            var liberties = Liberties(position, size, point).Count;
            if (At(position, point) != own)
                worth += liberties switch { 1 => 20, 2 => 5, _ => 1 };
            else if (liberties == 1 && Liberties(after, size, (x, y)).Count > 1)
                worth += 15;
        }
        var takes = neighbours.Any(point => At(position, point) is var stone && stone != '0' && stone != own && Liberties(position, size, point).Count == 1);
        if (!takes && Liberties(after, size, (x, y)).Count < 2)
            return -1;
        var fromEdge = Math.Min(Math.Min(x, size - 1 - x), Math.Min(y, size - 1 - y));
        return worth + fromEdge switch { 0 => -0.9, 1 => 0, 2 or 3 => 2, _ => 1 };
    }

    /// <summary>Takes every stone for alive and gives each empty point to the nearer side.</summary>
    public Task<Judgement> Judge(string position, int boardSize, bool isOver = false)
    {
        var black = Distances(position, boardSize, '1');
        var white = Distances(position, boardSize, '2');
        var owners = new StringBuilder(position);
        for (var y = 0; y < boardSize; y++)
            for (var x = 0; x < boardSize; x++)
                if (position[Index(x, y)] == '0')
                    owners[Index(x, y)] = black[x, y] < white[x, y] ? '1' : white[x, y] < black[x, y] ? '2' : '0';
        return Task.FromResult(Judgement.Of(position, owners.ToString(), boardSize));
    }

    static int[,] Distances(string position, int size, char side)
    {
        var distances = new int[size, size];
        var next = new Queue<(int X, int Y)>();
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                distances[x, y] = int.MaxValue;
                if (position[Index(x, y)] != side)
                    continue;
                distances[x, y] = 0;
                next.Enqueue((x, y));
            }
        while (next.TryDequeue(out var from))
            foreach (var to in Neighbours(size, from.X, from.Y))
                if (At(position, to) == '0' && distances[to.X, to.Y] == int.MaxValue)
                {
                    distances[to.X, to.Y] = distances[from.X, from.Y] + 1;
                    next.Enqueue(to);
                }
        return distances;
    }

    static HashSet<(int X, int Y)> Liberties(string position, int size, (int X, int Y) start)
    {
        var side = At(position, start);
        HashSet<(int X, int Y)> liberties = [], seen = [start];
        var next = new Stack<(int X, int Y)>([start]);
        while (next.TryPop(out var from))
            foreach (var to in Neighbours(size, from.X, from.Y))
                if (At(position, to) == '0')
                    liberties.Add(to);
                else if (At(position, to) == side && seen.Add(to))
                    next.Push(to);
        return liberties;
    }

    static IEnumerable<(int X, int Y)> Neighbours(int size, int x, int y) => sides
        .Select(side => (X: x + side.X, Y: y + side.Y))
        .Where(point => point.X >= 0 && point.Y >= 0 && point.X < size && point.Y < size);

    static int Index(int x, int y) => y * BoardSize.BS_MAX + x;

    static char At(string position, (int X, int Y) point) => position[Index(point.X, point.Y)];

    public void Dispose() { }
}
