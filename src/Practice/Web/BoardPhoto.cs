using Mochuan.Drawing;
using SkiaSharp;

namespace Mochuan.Practice.Web;

/// <summary>Pictures of boards for web pages.</summary>
static class BoardPhoto
{
    static readonly (int Row, int Column)[] stones =
        [(3, 3), (2, 5), (5, 2), (2, 2), (3, 5), (2, 3), (4, 4), (5, 5), (1, 4), (6, 3), (3, 8), (2, 10), (4, 11), (5, 8), (2, 13), (4, 14)];

    /// <summary>A close look at a corner with a few stones, for banners and news.</summary>
    /// <param name="lead">Shifts which stones lie there, so that neighbouring pictures differ.</param>
    public static byte[] Take(int width, int height, int lines, int lead) => Draw(
        new SKImageInfo(width, height),
        new BoardGrid(lines, small: false, width * 1.15f, scale: 1),
        BoardSkin.Numbered(lead % 3 + 1),
        stones.Index()
            // The picture ends just before the last line of a small board.
            .Where(stone => stone.Item.Column < lines - 1 && (stone.Index + lead) % 4 > 0)
            .Select(stone => (stone.Item.Row, stone.Item.Column, (stone.Index + lead) % 2 == 0)));

    /// <summary>A whole board, as an address that holds the picture itself. The position has 19 points a row, whatever the size.</summary>
    public static string AddressOf(string position, int lines)
    {
        const int pixels = 1008;
        var picture = Draw(
            new SKImageInfo(pixels, pixels),
            new BoardGrid(lines, small: false, pixels, scale: 1),
            BoardSkin.Numbered(1),
            position.Index()
                .Where(point => point.Item != '0')
                .Select(point => (point.Index / BoardSize.BS_19, point.Index % BoardSize.BS_19, point.Item == '1')));
        return "data:image/png;base64," + Convert.ToBase64String(picture);
    }

    static byte[] Draw(SKImageInfo size, BoardGrid grid, BoardSkin skin, IEnumerable<(int Row, int Column, bool IsBlack)> shown)
    {
        using var slab = new SlabArt(skin, grid);
        using var black = new StoneArt(StoneSkin.Default(1), grid.StoneRadius, grid.Phase, onBoard: true);
        using var white = new StoneArt(StoneSkin.Default(2), grid.StoneRadius, grid.Phase, onBoard: true);
        using var surface = SKSurface.Create(size);
        var canvas = surface.Canvas;
        slab.Draw(canvas);
        new BoardLines(canvas, skin, grid).Draw(coordinates: false);
        foreach (var (row, column, isBlack) in shown)
        {
            var stone = isBlack ? black : white;
            stone.DrawShadow(canvas, grid.Point(row, column));
            stone.DrawBody(canvas, grid.Point(row, column));
        }
        return surface.ToPng();
    }
}
