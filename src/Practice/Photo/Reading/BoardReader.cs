using System.Numerics;
using SkiaSharp;

namespace Mochuan.Practice.Photo;

/// <summary>Reads the stones of a real board from a photo: finds its points, puts them in rows, then looks closely at each.</summary>
public sealed class BoardReader(PointNet net)
{
    const int LeastPixelsASide = 100, MostPixelsASide = 4096;

    /// <summary>By how much a point's best score must beat the next, as log odds. One doubtful point refuses the photo.</summary>
    const float LeastLead = 0.4f;

    /// <summary>How much of the photo's width a board may take; they are tried in this order.</summary>
    static readonly float[] Shares = [0.84f, 0.66f, 1.02f, 0.52f, 0.4f];

    /// <summary>The close look is taken at several magnifications, whose errors differ.</summary>
    static readonly float[] Closeness = [0.85f, 1, 1.15f];

    static readonly StoneColor[] Colours = [StoneColor.SC_NONE, StoneColor.SC_BLACK, StoneColor.SC_WHITE];

    /// <summary>The stones by column and row; null for a file that is no picture, shows no board of this size, or leaves doubt.</summary>
    public StoneColor[,]? Read(byte[] file, int size)
    {
        using var photo = Decode(file);
        if (photo is null)
            return null;
        var whole = SKRect.Create(photo.Width, photo.Height);
        var middle = new Vector2(whole.MidX, whole.MidY);
        return Shares
            .Select(share => new Look(net, photo, whole, share * Math.Min(whole.Width, whole.Height) / size))
            .Select(look => Lattice.FindBoard(look.Points(), middle, size))
            .Where(places => places is not null && places.Cast<Vector2>().All(place => whole.Contains(place.X, place.Y)))
            .Select(places => Stones(photo, places!, size))
            .FirstOrDefault();
    }

    static SKImage? Decode(byte[] file)
    {
        if (file.Length == 0)
            return null;
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null)
            return null;
        var (shorter, longer) = (Math.Min(codec.Info.Width, codec.Info.Height), Math.Max(codec.Info.Width, codec.Info.Height));
        if (longer > MostPixelsASide || shorter < LeastPixelsASide || longer > 2 * shorter)
            return null;
        using var bitmap = SKBitmap.Decode(codec);
        return bitmap is null ? null : SKImage.FromBitmap(bitmap);
    }

    StoneColor[,]? Stones(SKImage photo, Vector2[,] places, int size)
    {
        var (least, most) = (places.Cast<Vector2>().Aggregate(Vector2.Min), places.Cast<Vector2>().Aggregate(Vector2.Max));
        var centre = size / 2;
        var width = Vector2.Distance(places[0, centre], places[size - 1, centre]);
        var height = Vector2.Distance(places[centre, 0], places[centre, size - 1]);
        var pitch = (width + height) / 2 / (size - 1);
        var looks = Array.ConvertAll(Closeness, closeness => new Look(net, photo, new SKRect(least.X, least.Y, most.X, most.Y), pitch / closeness));

        var stones = new StoneColor[size, size];
        for (var column = 0; column < size; column++)
        {
            for (var row = 0; row < size; row++)
            {
                var scores = looks.Aggregate(Vector3.Zero, (sum, look) => sum + look.Scores(places[column, row])) / looks.Length;
                var ranked = Enumerable.Range(0, Colours.Length).OrderByDescending(colour => scores[colour]).ToArray();
                if (scores[ranked[0]] - scores[ranked[1]] < LeastLead)
                    return null;
                stones[column, row] = Colours[ranked[0]];
            }
        }
        return stones;
    }
}
