using System.Numerics;
using Mochuan.Practice.Photo;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>A small cut of a photo, turned, mirrored and stretched by chance, with the answers that the network should give.</summary>
sealed class Lesson
{
    const int Side = 88;

    readonly List<(Vector2 Place, int Colour)> points = [];
    readonly float pitch;

    public Lesson(Random random, RenderedPhoto photo, SKImage picture)
    {
        pitch = PointNet.Pitch * MathF.Exp(random.Between(-0.28f, 0.28f));
        var middle = photo.Places[random.Next(photo.Size), random.Next(photo.Size)] + random.Scatter(photo.Pitch * (random.Happens(0.15) ? 4 : 1));
        var (scale, stretch) = (pitch / photo.Pitch, random.Between(0.95f, 1.05f));
        var toCut = SKMatrix.CreateTranslation(-middle.X, -middle.Y)
            .PostConcat(SKMatrix.CreateScale(scale * stretch * (random.Happens(0.5) ? 1 : -1), scale / stretch))
            .PostConcat(SKMatrix.CreateRotationDegrees(90 * random.Next(4) + random.Around(5)))
            .PostConcat(SKMatrix.CreateTranslation(Side / 2f, Side / 2f));
        using var cut = PointNet.Cut(picture, toCut, Side, Side);
        Input = PointNet.Input(cut);

        // A whole photo has another mean lightness than its cut, and the lamps of the world have more tints than ours.
        float[] shifts = [random.Around(0.4f), random.Around(0.22f), random.Around(0.25f)];
        float[] gains = [1, random.Between(0.4f, 1.3f), random.Between(0.4f, 1.3f)];
        for (var i = 0; i < Input.Values.Length; i++)
            Input.Values[i] = Input.Values[i] * gains[i % 3] + shifts[i % 3];

        for (var column = 0; column < photo.Size; column++)
        {
            for (var row = 0; row < photo.Size; row++)
            {
                var place = toCut.MapPoint(photo.Places[column, row]);
                if (SKRect.Create(Side, Side).Contains(place))
                    points.Add((place, photo.Stones[column, row] switch { StoneColor.SC_BLACK => 1, StoneColor.SC_WHITE => 2, _ => 0 }));
            }
        }
    }

    public Sheet Input { get; }

    /// <summary>The slope of the loss at each number of an answer: cross entropy for point and colour, squares for the way.</summary>
    public Sheet Errors(Sheet answer)
    {
        var errors = new Sheet(answer.Width, answer.Height, answer.Channels);
        for (var y = 0; y < answer.Height; y++)
            for (var x = 0; x < answer.Width; x++)
                Correct(PointNet.Middle(x, y), answer[x, y], errors[x, y]);
        return errors;
    }

    void Correct(Vector2 middle, Span<float> answer, Span<float> error)
    {
        var (place, colour) = points.Count == 0 ? (new Vector2(-Side), 0) : points.MinBy(point => Vector2.DistanceSquared(point.Place, middle));
        var distance = Vector2.Distance(place, middle) / pitch;
        error[PointNet.IsPoint] = 1 / (1 + MathF.Exp(-answer[PointNet.IsPoint])) - MathF.Exp(-distance * distance / 0.07f);
        if (distance > 0.3f)
            return;

        var way = (place - middle) / PointNet.Step;
        error[PointNet.WayX] = 0.5f * Math.Clamp(answer[PointNet.WayX] - way.X, -1, 1);
        error[PointNet.WayY] = 0.5f * Math.Clamp(answer[PointNet.WayY] - way.Y, -1, 1);
        var scores = new Vector3(answer[PointNet.Colours..]);
        var odds = Vector3.Exp(scores - new Vector3(Math.Max(scores.X, Math.Max(scores.Y, scores.Z))));
        for (var each = 0; each < 3; each++)
            error[PointNet.Colours + each] = 10 * (odds[each] / Vector3.Sum(odds) - (each == colour ? 1 : 0));
    }
}
