using Mochuan.Client.Ui.Board;
using SkiaSharp;

namespace Mochuan.Practice.Web;

/// <summary>A close look at a corner of a board with a few stones, for banners and news.</summary>
static class BoardPhoto
{
    static readonly (int Row, int Column)[] stones =
        [(3, 3), (2, 5), (5, 2), (2, 2), (3, 5), (2, 3), (4, 4), (5, 5), (1, 4), (6, 3), (3, 8), (2, 10), (4, 11), (5, 8), (2, 13), (4, 14)];

    /// <param name="lead">Shifts which stones lie there, so that neighbouring pictures differ.</param>
    public static byte[] Take(int width, int height, int lines, int lead)
    {
        var grid = new BoardGrid(lines, small: false, width * 1.15f, scale: 1);
        using var slab = new SlabArt(BoardSkin.Numbered(lead % 3 + 1), grid, coordinates: false);
        using var black = new StoneArt(StoneSkin.Default(1), grid.StoneRadius, grid.Phase, onBoard: true);
        using var white = new StoneArt(StoneSkin.Default(2), grid.StoneRadius, grid.Phase, onBoard: true);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var canvas = surface.Canvas;
        slab.Draw(canvas);
        foreach (var (index, (row, column)) in stones.Index().Where(stone => stone.Item.Column < lines && (stone.Index + lead) % 4 > 0))
        {
            var stone = (index + lead) % 2 == 0 ? black : white;
            stone.DrawShadow(canvas, grid.Point(row, column));
            stone.DrawBody(canvas, grid.Point(row, column));
        }
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 90);
        return png.ToArray();
    }
}
