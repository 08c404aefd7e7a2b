using System.Numerics;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>Looks down on the table. Its unit is the distance of the lines, and the first point of the board is its origin.</summary>
sealed class Camera
{
    readonly Matrix4x4 view;
    readonly float focus, bend;
    readonly Vector2 shift, middle;

    public Camera(Random random, int size, int pixels)
    {
        const float Degree = MathF.PI / 180;
        var centre = (size - 1) / 2f;
        view = Matrix4x4.CreateTranslation(-centre, -centre, 0)
            * Matrix4x4.CreateScale(1, random.Between(0.97f, 1.08f), -1)
            * Matrix4x4.CreateRotationZ(random.Around(6) * Degree)
            * Matrix4x4.CreateRotationX(-random.Between(-4, 38) * Degree)
            * Matrix4x4.CreateRotationY(random.Around(5) * Degree)
            * Matrix4x4.CreateTranslation(0, 0, size * random.Between(1.15f, 2.6f));
        middle = new Vector2(pixels / 2f);
        bend = random.Around(0.02f) / middle.LengthSquared();

        focus = 1;
        float[] ends = [-0.7f, size - 0.3f];
        var corners = ends.SelectMany(_ => ends, (x, y) => Project(new Vector2(x, y), 0)).ToArray();
        var (least, most) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        var share = random.Happens(0.8) ? random.Between(0.8f, 0.99f) : random.Between(0.55f, 0.8f);
        focus = share * pixels / Math.Max(most.X - least.X, most.Y - least.Y);
        shift = middle - (least + most) / 2 * focus + random.Scatter((1 - share) * pixels / 7);
    }

    /// <summary>From the table to the picture, before the lens bends it.</summary>
    public SKMatrix Table => new(
        focus * view.M11 + shift.X * view.M13, focus * view.M21 + shift.X * view.M23, focus * view.M41 + shift.X * view.M43,
        focus * view.M12 + shift.Y * view.M13, focus * view.M22 + shift.Y * view.M23, focus * view.M42 + shift.Y * view.M43,
        view.M13, view.M23, view.M43);

    public Vector2 Project(Vector2 place, float height)
    {
        var seen = Vector3.Transform(new Vector3(place, height), view);
        return new Vector2(seen.X, seen.Y) / seen.Z * focus + shift;
    }

    /// <summary>Where the lens takes a pixel of the photo from.</summary>
    public Vector2 Unbend(Vector2 pixel) => middle + (pixel - middle) * (1 + bend * (pixel - middle).LengthSquared());

    /// <summary>Where a place of the table ends up in the photo.</summary>
    public Vector2 Photograph(Vector2 place)
    {
        var straight = Project(place, 0);
        var pixel = straight;
        for (var round = 0; round < 4; round++)
            pixel += straight - Unbend(pixel);
        return pixel;
    }
}
