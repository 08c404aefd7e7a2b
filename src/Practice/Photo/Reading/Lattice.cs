using System.Numerics;
using Node = (int Column, int Row);

namespace Mochuan.Practice.Photo;

/// <summary>
/// Points of a photo that stand in rows and columns. It grows from one point outwards, and each new place is foretold
/// by its neighbours alone, so that neither perspective nor the bend of a lens needs a model.
/// </summary>
sealed class Lattice
{
    /// <summary>How far a point may lie from its foretold place, in line distances.</summary>
    const float Tolerance = 0.35f;

    const int Starts = 12;

    static readonly Node[] Around = [(1, 0), (0, 1), (-1, 0), (0, -1), (1, 1), (-1, 1), (-1, -1), (1, -1)];

    readonly Dictionary<Node, Vector2> found = [];

    /// <summary>The places of a board's points by column and row, or null where the points make no board of this size.</summary>
    public static Vector2[,]? FindBoard(List<Vector2> points, Vector2 middle, int size) => points
        .OrderBy(point => Vector2.DistanceSquared(point, middle))
        .Where((_, index) => index % 3 == 0)
        .Take(Starts)
        .Select(start => Grow(points, start, size)?.Board(size))
        .FirstOrDefault(board => board is not null);

    static Lattice? Grow(List<Vector2> points, Vector2 start, int size)
    {
        var ways = points.Select(point => point - start).OrderBy(way => way.LengthSquared()).Skip(1).Take(6).ToList();
        var right = ways.Find(way => way.X > Math.Abs(way.Y));
        var down = ways.Find(way => way.Y > Math.Abs(way.X));
        if (right == default || down == default)
            return null;

        var lattice = new Lattice { found = { [(0, 0)] = start, [(1, 0)] = start + right, [(0, 1)] = start + down } };
        var free = points.Except(lattice.found.Values).ToList();
        var waiting = new Queue<Node>(Around);
        while (free.Count > 0 && waiting.TryDequeue(out var node))
        {
            if (lattice.found.ContainsKey(node) || Math.Max(Math.Abs(node.Column), Math.Abs(node.Row)) > size)
                continue;
            var (place, pitch) = lattice.Foretell(node);
            var nearest = free.MinBy(point => Vector2.DistanceSquared(point, place));
            if (!(Vector2.Distance(nearest, place) < Tolerance * pitch))
                continue;
            lattice.found[node] = nearest;
            free.Remove(nearest);
            foreach (var step in Around)
                waiting.Enqueue((node.Column + step.Column, node.Row + step.Row));
        }
        return lattice;
    }

    /// <summary>The fullest square of the lattice, if it is nearly whole and the lattice ends at each of its sides.</summary>
    Vector2[,]? Board(int size)
    {
        var corners = Enumerable.Range(1 - size, size).SelectMany(_ => Enumerable.Range(1 - size, size), (column, row) => (column, row));
        var (left, top) = corners.MaxBy(corner => Count(corner.column, corner.row, size, size));
        var (right, bottom) = (left + size - 1, top + size - 1);
        (int Inside, int Beyond)[] sides =
        [
            (Count(left, top, size, 1), Count(left, top - 1, size, 1)),
            (Count(left, bottom, size, 1), Count(left, bottom + 1, size, 1)),
            (Count(left, top, 1, size), Count(left - 1, top, 1, size)),
            (Count(right, top, 1, size), Count(right + 1, top, 1, size)),
        ];
        if (Count(left, top, size, size) < 0.88 * size * size || sides.Any(side => side.Inside - side.Beyond < 0.3 * size))
            return null;

        var board = new Vector2[size, size];
        for (var column = 0; column < size; column++)
        {
            for (var row = 0; row < size; row++)
            {
                var node = (left + column, top + row);
                var foretold = Foretell(node).Place;
                // A stone set off its point is read where it lies, or halfway there.
                board[column, row] = Vector2.Lerp(foretold, found.GetValueOrDefault(node, foretold), 0.5f);
            }
        }
        return board;
    }

    int Count(int left, int top, int columns, int rows) =>
        found.Keys.Count(node => node.Column >= left && node.Column < left + columns && node.Row >= top && node.Row < top + rows);

    /// <summary>Fits a plane through the points found so far, by least squares; the nearer a point, the more it weighs.</summary>
    (Vector2 Place, float Pitch) Foretell(Node at)
    {
        var normal = new Matrix4x4 { M44 = 1 };
        Vector3 xs = default, ys = default;
        foreach (var (node, point) in found)
        {
            var term = new Vector3(1, node.Column - at.Column, node.Row - at.Row);
            var weighted = term * MathF.Exp(-(term.Y * term.Y + term.Z * term.Z) / 6);
            for (var i = 0; i < 3; i++)
                normal[i] += new Vector4(weighted * term[i], 0);
            xs += weighted * point.X;
            ys += weighted * point.Y;
        }
        Matrix4x4.Invert(normal, out var inverse);
        var (x, y) = (Vector3.TransformNormal(xs, inverse), Vector3.TransformNormal(ys, inverse));
        return (new Vector2(x.X, y.X), (float.Hypot(x.Y, y.Y) + float.Hypot(x.Z, y.Z)) / 2);
    }
}
