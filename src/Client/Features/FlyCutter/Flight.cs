using Avalonia.Animation.Easings;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Routines that bring a part to the place it has in its template.</summary>
static class Flight
{
    const double Seconds = 0.5, BladeDistance = 420, BladeTurns = 2;

    static readonly CubicEaseOut Easing = new();

    public static IEnumerator<Wait?> OfBlade(Control blade, bool isFromTheLeft = true) =>
        isFromTheLeft ? From(blade, new(-BladeDistance, 0), -BladeTurns) : From(blade, new(BladeDistance, 0), BladeTurns);

    /// <param name="offset">Where the part starts, seen from its place.</param>
    /// <param name="turns">How far it is turned at the start.</param>
    public static IEnumerator<Wait?> From(Control part, Vector offset, double turns = 0, double seconds = Seconds)
    {
        for (var start = World.Current.Time; World.Current.Time < start + seconds && !Stage.GetIsCalm(part);)
        {
            yield return null;
            var rest = 1 - Easing.Ease(Math.Min(1, (World.Current.Time - start) / seconds));
            part.RenderTransform = new MatrixTransform(Matrix.CreateRotation(rest * turns * Math.Tau) * Matrix.CreateTranslation(offset * rest));
        }
        part.RenderTransform = null;
    }
}
