namespace Mochuan.Client.Ui.Board;

/// <summary>Draws a board with all that lies on it. Sizes are parts of the distance between two lines unless told otherwise.</summary>
public sealed partial class BoardPainter
{
    /// <summary>The outline of a black stone, in radii.</summary>
    const float RimOnDarkBoard = .08f;

    const float PendingAlpha = .72f, HoverAlpha = .45f, LandingGrowth = .12f;

    static readonly SKColor River = SKColor.Parse("#23557A"), CrossLine = SKColor.Parse("#D923557A");

    readonly SKCanvas canvas;
    readonly BoardPicture board;
    readonly BoardGrid grid;
    readonly SlabArt slab;
    readonly StoneArt black, white;
    readonly float scale;

    /// <param name="canvas">Its unit is a pixel; its origin the upper left corner of the board.</param>
    /// <param name="board">What to draw.</param>
    /// <param name="width">Width of the board in units of the stage.</param>
    /// <param name="scale">Pixels in one unit of the stage.</param>
    /// <param name="pictures">Where finished stones and boards are kept.</param>
    public BoardPainter(SKCanvas canvas, BoardPicture board, float width, float scale, BoardPictures pictures)
    {
        (this.canvas, this.board, this.scale) = (canvas, board, scale);
        grid = new BoardGrid(board.Lines, board.IsSmall, width, scale);
        slab = pictures.Get((board.Skin, grid.Size, scale, board.IsSmall), () => new SlabArt(board.Skin, grid));
        black = Stone(1);
        white = Stone(2);

        StoneArt Stone(int color)
        {
            var skin = StoneSkin.Numbered(board.StoneSkinNumber, color);
            var rim = color == 1 && board.Skin.IsDark ? Math.Max(1, grid.StoneRadius * RimOnDarkBoard) : 0;
            return pictures.Get((skin, grid.StoneRadius, grid.Phase, rim), () => new StoneArt(skin, grid.StoneRadius, grid.Phase, onBoard: true, rim));
        }
    }

    public void Draw()
    {
        slab.Draw(canvas);
        new BoardLines(canvas, board.Skin, grid).Draw(board.HasCoordinates);
        DrawCrossLine();
        ClearCrossings();
        DrawStones();
        DrawMarks();
        DrawNodes();
        DrawHover();
        DrawFlying();
    }

    /// <summary>Draws a part of the wood, with all that lies there, over a former picture of it.</summary>
    public void DrawPart(SKRect part)
    {
        canvas.ClipRect(part);
        canvas.ClipRect(grid.Opaque);
        Draw();
    }

    StoneArt Art(int color) => color == 2 ? white : black;

    /// <summary>All shadows first: no stone throws one on its neighbour.</summary>
    void DrawStones()
    {
        ForEachStone((row, col, color) =>
        {
            if (board.IsSettled(row, col) && !IsLanding(row, col))
                Art(color).DrawShadow(canvas, grid.Point(row, col));
        });
        ForEachStone((row, col, color) =>
        {
            var point = grid.Point(row, col);
            if (!board.IsSettled(row, col))
                DrawPending(point, color);
            else if (!IsLanding(row, col))
                Art(color).DrawBody(canvas, point);
        });
        if (board.Landing is var (landingRow, landingCol, stage) && IsLanding(landingRow, landingCol))
            DrawLanding(grid.Point(landingRow, landingCol), board.Points[landingRow, landingCol].Stone, stage);
    }

    bool IsLanding(int row, int col) =>
        board.Landing is { Stage: < 1 } landing && (landing.Row, landing.Col) == (row, col) && board.IsSettled(row, col);

    void DrawPending(SKPoint point, int color)
    {
        DrawFaint(point, color, PendingAlpha);
        DrawRing(point);
    }

    void DrawFaint(SKPoint point, int color, float alpha)
    {
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(alpha * 255)) };
        Art(color).DrawBody(canvas, point, paint);
    }

    /// <summary>On a black stone it needs a light lining to be seen.</summary>
    void DrawRing(SKPoint point, bool isOnBlack = false)
    {
        using var ring = new SKPaint { Color = River, IsStroke = true, StrokeWidth = 2.5f * grid.Unit, IsAntialias = true };
        canvas.DrawCircle(point, grid.Gap * .47f, ring);
        if (!isOnBlack)
            return;
        ring.Color = SKColors.White;
        canvas.DrawCircle(point, grid.Gap * .47f - ring.StrokeWidth, ring);
    }

    /// <summary>The stone comes down on the board while its shadow closes up to it.</summary>
    void DrawLanding(SKPoint point, int color, float stage)
    {
        var height = LandingGrowth * (1 - stage);
        canvas.Save();
        canvas.ClipRect(grid.Opaque);
        canvas.Translate(point.X, point.Y);
        canvas.Scale(1 + height);
        using var soft = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(255 * (1 - height * 4))) };
        Art(color).DrawShadow(canvas, new(height * grid.Gap, 2 * height * grid.Gap), soft);
        Art(color).DrawBody(canvas, default);
        canvas.Restore();
    }

    void DrawHover()
    {
        if (board.Hover is not { } hover)
            return;
        var point = grid.Point(hover.Row, hover.Col);
        if (board.HoverColor != 0 && board.Points[hover.Row, hover.Col].Stone == 0)
            DrawFaint(point, board.HoverColor, HoverAlpha);
        if (hover.ByKey)
            DrawRing(point, isOnBlack: board.Points[hover.Row, hover.Col].Stone == 1);
    }

    void DrawFlying()
    {
        foreach (var (color, x, y) in board.Flying)
        {
            var point = new SKPoint(MathF.Round(x * scale) + grid.Phase, MathF.Round(y * scale) + grid.Phase);
            Art(color).DrawShadow(canvas, point);
            Art(color).DrawBody(canvas, point);
        }
    }

    void DrawCrossLine()
    {
        if (board.CrossLine is not { } cross)
            return;
        var width = board.Lines switch { 9 => 6, 11 => 5, 13 => 4, _ => 3 } * grid.Unit;
        using var paint = new SKPaint { Color = CrossLine, StrokeWidth = width, IsAntialias = true };
        float from = grid.Line(0), to = grid.Line(grid.Lines - 1), x = grid.Line(cross.Col), y = grid.Line(cross.Row);
        using var lines = new SKPath();
        lines.AddRect(new SKRect(from, y - width / 2, to, y + width / 2));
        lines.AddRect(new SKRect(x - width / 2, from, x + width / 2, to));
        canvas.DrawPath(lines, paint);
    }

    void ForEachStone(Action<int, int, int> draw)
    {
        for (var row = 0; row < board.Lines; row++)
            for (var col = 0; col < board.Lines; col++)
                if (board.Points[row, col].Stone is var color and not 0)
                    draw(row, col, color);
    }
}
