using System.Numerics;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>A made-up photo of a board, with what it truly shows. The same seed gives the same photo.</summary>
public sealed class RenderedPhoto
{
    public RenderedPhoto(int seed, int size, int pixels)
    {
        var random = new Random(seed);
        var camera = new Camera(random, size, pixels);
        (Size, Stones, Places) = (size, Position(random, size), new Vector2[size, size]);

        var carelessness = random.Between(0.01f, 0.11f);
        List<(Vector2, bool)> onBoard = [];
        for (var column = 0; column < size; column++)
        {
            for (var row = 0; row < size; row++)
            {
                var place = new Vector2(column, row);
                if (Stones[column, row] != StoneColor.SC_NONE)
                {
                    place += random.Scatter(carelessness);
                    onBoard.Add((place, Stones[column, row] == StoneColor.SC_BLACK));
                }
                Places[column, row] = camera.Photograph(place);
            }
        }
        var centre = new Vector2(size / 2);
        Pitch = Vector2.Distance(camera.Project(centre, 0), camera.Project(centre + Vector2.One, 0)) / MathF.Sqrt(2);

        using var scene = new SKBitmap(pixels, pixels);
        using (var canvas = new SKCanvas(scene))
            new Scene(random, canvas, camera, size).Paint(onBoard);
        Jpeg = new Exposure(random, camera, pixels, Pitch).Develop(scene);
    }

    public int Size { get; }

    public byte[] Jpeg { get; }

    /// <summary>By column and row.</summary>
    public StoneColor[,] Stones { get; }

    /// <summary>The pixel of each crossing, or of the foot of the stone that covers it.</summary>
    public Vector2[,] Places { get; }

    /// <summary>The distance of the lines in the middle of the board, in pixels.</summary>
    public float Pitch { get; }

    /// <summary>From empty to nearly full; scattered, or in large groups of one colour as at the end of a game.</summary>
    static StoneColor[,] Position(Random random, int size)
    {
        var (fullness, order) = (random.Between(-0.05f, 0.92f), random.NextSingle());
        var groups = Enumerable.Range(0, size).Select(_ => new Vector2(random.Next(size), random.Next(size))).ToList();
        var stones = new StoneColor[size, size];
        for (var column = 0; column < size; column++)
        {
            for (var row = 0; row < size; row++)
            {
                var group = groups.IndexOf(groups.MinBy(middle => Vector2.Distance(middle, new Vector2(column, row))));
                if (random.Happens(fullness))
                    stones[column, row] = (random.Happens(order) ? group : random.Next()) % 2 == 0 ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
            }
        }
        return stones;
    }
}
