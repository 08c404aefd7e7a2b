using System.Numerics;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>Paints a table, a board and stones by chance. It errs on the side of too much variety, so that real ones lie within.</summary>
sealed class Scene(Random random, SKCanvas canvas, Camera camera, int size)
{
    readonly Vector2 shadowWay = random.Scatter(0.1f), shineWay = random.Scatter(0.17f);
    readonly float radius = random.Between(0.42f, 0.52f), thickness = random.Between(0.08f, 0.24f);

    /// <summary>Flat stones with sharp rims, as on a screen or in print.</summary>
    readonly bool isDiagram = random.Happens(0.05);

    public void Paint(List<(Vector2 Place, bool IsBlack)> onBoard)
    {
        canvas.SetMatrix(camera.Table);
        var margin = random.Between(0.5f, 1.4f);
        var slab = new SKRect(-margin, -margin, size - 1 + margin, size - 1 + margin);
        Table(slab);
        Slab(slab);
        var stones = onBoard.Concat(Bowls(slab)).ToList();
        Lines(margin);
        Glare(slab);
        var shadow = SKColors.Black.WithAlpha((byte)random.Next(20, 190));
        var softness = random.Between(0.05f, 0.3f);
        foreach (var (place, _) in stones)
            Spot(place + shadowWay, radius + softness, shadow, 1 - 2 * softness / (radius + softness));
        Stones(stones);
    }

    SKColor Wood() => random.Happens(0.1)
        ? SKColor.FromHsv(random.Between(0, 360), random.Between(0, 14), random.Between(60, 95))
        : SKColor.FromHsv(random.Between(20, 50), random.Between(14, 80), random.Between(48, 98));

    void Table(SKRect slab)
    {
        var table = SKRect.Inflate(slab, size * 0.7f, size * 0.7f);
        canvas.Clear(random.Happens(0.4) ? Wood() : random.AnyColour());
        Grain(table, random.Between(0, 60), random.Happens(0.5));
        // A woven mat or a checked cloth has crossings too.
        if (random.Happens(0.15))
            Grain(table, random.Between(30, 120), random.Happens(0.5));
        for (var things = random.Next(14); things > 0; things--)
        {
            using var paint = Pen(random.AnyColour(), random.Happens(0.4) ? random.Between(0.03f, 0.4f) : 0);
            var place = Anywhere(table);
            canvas.DrawRoundRect(SKRect.Create(place.X, place.Y, random.Between(0.3f, 8), random.Between(0.3f, 8)), random.Between(0, 3), random.Between(0, 3), paint);
        }
    }

    void Slab(SKRect slab)
    {
        var wood = Wood();
        using var side = Pen(Shade(wood, random.Between(0.25f, 0.9f)));
        using var face = Pen(wood);
        canvas.DrawRect(new SKRect(slab.Left - random.Between(0, 0.2f), slab.Top, slab.Right + random.Between(0, 0.2f), slab.Bottom + random.Between(0, 1.2f)), side);
        canvas.DrawRect(slab, face);
        canvas.Save();
        canvas.ClipRect(slab, antialias: true);
        var isAcross = random.Happens(0.3);
        Grain(slab, random.Between(2, 7) * random.Between(1, 7), isAcross);
        for (var stains = random.Next(30); stains > 0; stains--)
            Spot(Anywhere(slab), random.Between(0.05f, 1) * random.Between(0.3f, 2), Shade(wood, random.Between(0.4f, 1.3f)).WithAlpha((byte)random.Next(110)), 0.2f);
        // The joint of a folding board.
        if (random.Happens(0.2))
        {
            using var joint = Pen(Shade(wood, random.Between(0.1f, 0.6f)), random.Between(0.02f, 0.12f));
            var at = size / 2 + (random.Happens(0.6) ? 0 : 0.5f);
            canvas.DrawLine(isAcross ? new(slab.Left, at) : new(at, slab.Top), isAcross ? new(slab.Right, at) : new SKPoint(at, slab.Bottom), joint);
        }
        canvas.Restore();
    }

    void Grain(SKRect area, float strength, bool isAcross)
    {
        var sway = random.Between(0, 0.8f);
        for (var streaks = (int)(area.Width * random.Between(1, 6)); streaks > 0; streaks--)
        {
            var colour = random.Happens(0.7) ? new SKColor(80, 40, 10) : new SKColor(255, 240, 210);
            using var paint = Pen(colour.WithAlpha((byte)random.Between(0, strength)), random.Between(0.15f, 0.8f) * random.Between(0.15f, 0.8f));
            var at = random.Between(area.Left, area.Right);
            SKPoint Along(float way) => isAcross ? new(way, at + random.Around(sway)) : new(at + random.Around(sway), way);
            using var path = new SKPath();
            path.MoveTo(Along(area.Top));
            path.QuadTo(Along(area.MidY), Along(area.Bottom));
            canvas.DrawPath(path, paint);
        }
    }

    void Lines(float margin)
    {
        var ink = new SKColor((byte)random.Next(10, 70), (byte)random.Next(10, 40), (byte)random.Next(5, 30), (byte)random.Next(120, 256));
        var (width, last) = (random.Between(0.025f, 0.075f), size - 1);
        for (var line = 0; line < size; line++)
        {
            using var pen = Pen(ink, width * random.Between(0.85f, 1.15f));
            canvas.DrawLine(0, line, last, line, pen);
            canvas.DrawLine(line, 0, line, last, pen);
        }
        using var frame = Pen(ink, width * random.Between(0.5f, 2.2f));
        canvas.DrawRect(0, 0, last, last, frame);
        if (random.Happens(0.15))
            canvas.DrawRect(SKRect.Inflate(SKRect.Create(last, last), margin * 0.5f, margin * 0.5f), frame);

        using var fill = Pen(ink.WithAlpha(240));
        var (edge, starRadius) = (size == 9 ? 2 : 3, random.Between(0.06f, 0.18f));
        int[] stars = [edge, size / 2, last - edge];
        foreach (var star in stars.SelectMany(_ => stars, (x, y) => new SKPoint(x, y)))
            canvas.DrawCircle(star, starRadius, fill);
        if (margin > 0.75f && random.Happens(0.5))
            Coordinates(margin, fill);
    }

    void Coordinates(float margin, SKPaint ink)
    {
        using var font = new SKFont(SKTypeface.Default, random.Between(0.3f, 0.6f)) { Subpixel = true, Embolden = random.Happens(0.4) };
        var (away, drop) = (margin * random.Between(0.55f, 0.75f), font.Size * 0.35f);
        for (var line = 0; line < size; line++)
        {
            foreach (var side in new[] { -away, size - 1 + away })
            {
                canvas.DrawText($"{(char)('A' + line)}", line, side + drop, SKTextAlign.Center, font, ink);
                canvas.DrawText($"{line + 1}", side, line + drop, SKTextAlign.Center, font, ink);
            }
        }
    }

    /// <summary>A lamp or a window mirrored in the lacquer, which pales wood and lines alike.</summary>
    void Glare(SKRect slab)
    {
        canvas.Save();
        canvas.ClipRect(slab, antialias: true);
        for (var lamps = random.Next(3); lamps > 0; lamps--)
        {
            var light = SKColor.FromHsv(random.Between(0, 360), random.Between(0, 10), random.Between(88, 100));
            Spot(Anywhere(slab), random.Between(0.8f, size * 0.7f), light.WithAlpha((byte)random.Next(50, 225)), random.Between(0, 0.6f));
        }
        canvas.Restore();
    }

    List<(Vector2, bool)> Bowls(SKRect slab)
    {
        List<(Vector2, bool)> stones = [];
        for (var bowls = random.Next(4); bowls > 0; bowls--)
        {
            var (width, isBlack) = (random.Between(1.5f, 3.2f), random.Happens(0.5));
            var (beside, along) = ((slab.Width / 2 + width + random.Between(0.1f, 1.5f)) * (random.Happens(0.5) ? 1 : -1), random.Around(size / 4f));
            var middle = new Vector2(slab.MidX) + (random.Happens(0.5) ? new Vector2(beside, along) : new Vector2(along, beside));
            Spot(middle, width, Shade(Wood(), random.Between(0.3f, 0.9f)), 0.95f);
            for (var count = random.Next(40); count > 0; count--)
                stones.Add((middle + random.Scatter(width / 4), isBlack));
        }
        return stones;
    }

    void Stones(List<(Vector2 Place, bool IsBlack)> stones)
    {
        var black = SKColor.FromHsv(random.Between(0, 360), random.Between(0, 30), random.Between(3, 24));
        var hueOfWhite = random.Happens(0.7) ? random.Between(35, 90) : random.Between(180, 240);
        var white = SKColor.FromHsv(hueOfWhite, random.Between(0, 4) * random.Between(0, 5.5f), random.Between(74, 100));
        var (rim, shine, shineWidth) = (isDiagram ? 1 : random.Between(0.5f, 0.97f), random.Between(10, 255), random.Between(0.06f, 0.3f));
        var (secondShine, haze) = (random.Happens(0.35) ? random.Scatter(0.2f) : shineWay, random.Between(0, 11) * random.Between(0, 11));
        var (tubeAngle, tubeThinness) = (random.Between(0, 180), random.Between(0.25f, 1));
        foreach (var (place, isBlack) in stones.OrderBy(stone => stone.Place.Y))
        {
            var body = Shade(isBlack ? black : white, random.Between(0.94f, 1.04f));
            var width = radius * random.Between(0.97f, 1.03f);
            StandAt(place, thickness * 0.5f);
            Spot(default, width * 0.97f, Shade(body, rim * 0.85f), 0.97f);
            StandAt(place, thickness);
            SKColor[] shades = [body, Shade(body, 0.5f + rim / 2), Shade(body, rim)];
            using var light = SKShader.CreateRadialGradient(new(-shadowWay.X, -shadowWay.Y), width * 1.15f, shades, [0.2f, 0.75f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light, IsAntialias = true };
            canvas.DrawCircle(0, 0, width, paint);
            if (isDiagram)
            {
                using var outline = Pen(black, 0.04f);
                canvas.DrawCircle(0, 0, width, outline);
            }
            // Where the lamp is mirrored wanders across the board.
            var wander = (new Vector2(size / 2f) - place) * (0.2f / size) + random.Scatter(0.025f);
            Spot((shineWay + wander) / 2, width * 0.85f, SKColors.White.WithAlpha((byte)(haze * random.Between(0.6f, 1.2f))), 0.2f);
            foreach (var way in new[] { shineWay, secondShine }.Distinct())
            {
                canvas.Save();
                canvas.Translate(Vector2.Clamp(way + wander, new(-0.25f), new(0.25f)));
                canvas.RotateDegrees(tubeAngle);
                canvas.Scale(1, tubeThinness);
                Spot(default, shineWidth, SKColors.White.WithAlpha((byte)(shine * random.Between(0.7f, 1))), 0.3f);
                canvas.Restore();
            }
            // The mark of the last move.
            if (random.Happens(0.006))
                Spot(default, random.Between(0.1f, 0.2f), SKColor.FromHsv(random.Between(0, 360), 80, 80), 0.9f);
        }
    }

    /// <summary>Makes a place above the table the origin of what is drawn next.</summary>
    void StandAt(Vector2 place, float height)
    {
        var origin = camera.Project(place, height);
        var (right, down) = (camera.Project(place + Vector2.UnitX, height) - origin, camera.Project(place + Vector2.UnitY, height) - origin);
        canvas.SetMatrix(new SKMatrix(right.X, down.X, origin.X, right.Y, down.Y, origin.Y, 0, 0, 1));
    }

    /// <param name="core">The share of its width from which on it fades.</param>
    void Spot(Vector2 middle, float width, SKColor colour, float core)
    {
        using var fade = SKShader.CreateRadialGradient(middle, width, [colour, colour.WithAlpha(0)], [core, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.DrawCircle(middle, width, paint);
    }

    Vector2 Anywhere(SKRect area) => new(random.Between(area.Left, area.Right), random.Between(area.Top, area.Bottom));

    static SKPaint Pen(SKColor colour, float width = 0) => new() { Color = colour, IsAntialias = true, IsStroke = width > 0, StrokeWidth = width };

    static SKColor Shade(SKColor colour, float factor) =>
        new(byte.CreateSaturating(colour.Red * factor), byte.CreateSaturating(colour.Green * factor), byte.CreateSaturating(colour.Blue * factor));
}
