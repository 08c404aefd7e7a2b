using System.Numerics;
using SkiaSharp;

namespace Mochuan.Practice.Photo;

/// <summary>What the network sees in a part of a photo at one magnification. Places are in the photo's pixels.</summary>
sealed class Look
{
    readonly Sheet cells;
    readonly Vector2 origin;
    readonly float scale;

    /// <param name="pitch">The distance of the lines that is expected in the photo.</param>
    public Look(PointNet net, SKImage photo, SKRect part, float pitch)
    {
        scale = PointNet.Pitch / pitch;
        part.Inflate(PointNet.Reach / scale * 0.75f, PointNet.Reach / scale * 0.75f);
        origin = new Vector2(part.Left, part.Top);
        var toCut = SKMatrix.CreateScaleTranslation(scale, scale, -part.Left * scale, -part.Top * scale);
        using var cut = PointNet.Cut(photo, toCut, (int)(part.Width * scale), (int)(part.Height * scale));
        cells = net.Apply(PointNet.Input(cut));
    }

    /// <summary>The crossings of lines and the feet of stones.</summary>
    public List<Vector2> Points()
    {
        const float LeastLogOdds = -1;
        List<Vector2> points = [];
        for (var y = 1; y < cells.Height - 1; y++)
        {
            for (var x = 1; x < cells.Width - 1; x++)
            {
                var cell = cells[x, y];
                if (cell[PointNet.IsPoint] > LeastLogOdds && IsPeak(x, y))
                    points.Add(origin + (PointNet.Middle(x, y) + new Vector2(cell[PointNet.WayX], cell[PointNet.WayY]) * PointNet.Step) / scale);
            }
        }
        return points;
    }

    /// <summary>The scores for empty, black and white at a place, blended from the four cells around it.</summary>
    public Vector3 Scores(Vector2 place)
    {
        var at = ((place - origin) * scale - PointNet.Middle(0, 0)) / PointNet.Step;
        var (x, y) = (Math.Clamp((int)at.X, 0, cells.Width - 2), Math.Clamp((int)at.Y, 0, cells.Height - 2));
        return Vector3.Lerp(Across(y), Across(y + 1), at.Y - y);

        Vector3 Across(int row) => Vector3.Lerp(new(cells[x, row][PointNet.Colours..]), new(cells[x + 1, row][PointNet.Colours..]), at.X - x);
    }

    bool IsPeak(int x, int y)
    {
        for (var down = -1; down <= 1; down++)
            for (var right = -1; right <= 1; right++)
                if (cells[x + right, y + down][PointNet.IsPoint] > cells[x, y][PointNet.IsPoint])
                    return false;
        return true;
    }
}
