namespace Mochuan.Client.Ui.Board;

/// <summary>What is drawn over the stones: seals, numbers, marks, territory and markers.</summary>
public sealed partial class BoardPainter
{
    const float LastMoveSide = .38f, TerritorySide = .35f, NodeRadius = .465f, CrossReach = .16f, PlateCorner = .05f, TextWidth = .8f;

    static readonly SKColor
        Seal = SKColor.Parse("#C23A2C"),
        Ink = SKColor.Parse("#10161A"),
        Paper = SKColor.Parse("#FDFCF8"),
        PaperOutline = SKColor.Parse("#996B5230");

    /// <summary>Hides the crossings of lines under wood where marks must be read.</summary>
    void ClearCrossings()
    {
        using var holes = new SKPath();
        for (var row = 0; row < board.Lines; row++)
            for (var col = 0; col < board.Lines; col++)
                if (board.Points[row, col] is { Stone: 0, IsMarked: true, Mark: var mark })
                    AddHole(row, col, mark == ReferencePointType.RPT_X ? .3f : .37f);
        foreach (var node in board.Nodes)
            if (node.Disc is null)
                AddHole(node.Row, node.Col, .37f);
        if (holes.IsEmpty)
            return;
        canvas.Save();
        canvas.ClipPath(holes, antialias: true);
        slab.Draw(canvas);
        canvas.Restore();

        void AddHole(int row, int col, float radius)
        {
            var point = grid.Point(row, col);
            holes.AddCircle(point.X, point.Y, radius * grid.Gap);
        }
    }

    void DrawMarks()
    {
        using var two = BoardFonts.SansBold.At(grid.Gap * .46f);
        using var three = BoardFonts.SansBold.At(grid.Gap * .42f);
        using var letter = BoardFonts.SansBold.At(grid.Gap * .57f);
        for (var row = 0; row < board.Lines; row++)
            for (var col = 0; col < board.Lines; col++)
            {
                ref readonly var shown = ref board.Points[row, col];
                var point = grid.Point(row, col);
                var isLast = board.LastMove == (row, col);
                if (isLast && board.Countdown is not null)
                    DrawCountdown(point, shown.Stone);
                else if (shown.IsMarked)
                    DrawMark(point, shown, letter, isLast ? Seal : On(shown.Stone));
                // A captive shows whose point it is instead of its number.
                else if (shown is { Stone: not 0, Territory: 0 } && (isLast || !board.IsSmall) && !string.IsNullOrEmpty(shown.Number))
                {
                    // A number takes the place of the last move's seal and is written on one itself.
                    if (isLast)
                        DrawPlate(point, .39f + .135f * shown.Number.Length, .52f, Seal);
                    DrawText(point, shown.Number, shown.Number.Length > 2 ? three : two, isLast ? Paper : On(shown.Stone));
                }
                else if (isLast)
                    DrawPlate(point, LastMoveSide, LastMoveSide, Seal.WithAlpha((byte)(255 * SealStage(row, col))));
                if (shown.Territory != 0)
                    DrawTerritory(point, shown.Territory);
            }
        if (board.Forbidden is { } forbidden)
            DrawForbidden(grid.Point(forbidden.Row, forbidden.Col));
    }

    float SealStage(int row, int col) =>
        board.Landing is var (landingRow, landingCol, stage) && (landingRow, landingCol) == (row, col) ? Math.Clamp(stage - 1, 0, 1) : 1;

    SKColor On(int stone) => stone switch { 1 => Paper, 2 => Ink, _ => board.Skin.Line };

    void DrawText(SKPoint point, string text, SKFont font, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        // A long label is written smaller, so that it stays on its point.
        var fit = text.Length < 3 ? 1 : TextWidth * grid.Gap / font.MeasureText(text);
        using var smaller = fit < 1 ? font.Typeface.At(font.Size * fit) : null;
        canvas.DrawCentred(text, point, smaller ?? font, paint);
    }

    void DrawCountdown(SKPoint point, int stone)
    {
        using var font = BoardFonts.SerifBold.At(grid.Gap * .68f);
        DrawText(point, board.Countdown!, font, On(stone));
    }

    void DrawPlate(SKPoint point, float width, float height, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawRoundRect(Around(point, width, height), PlateCorner * grid.Gap, PlateCorner * grid.Gap, paint);
    }

    SKRect Around(SKPoint point, float width, float height) =>
        SKRect.Create(point.X - width / 2 * grid.Gap, point.Y - height / 2 * grid.Gap, width * grid.Gap, height * grid.Gap);

    void DrawTerritory(SKPoint point, int owner)
    {
        DrawPlate(point, TerritorySide, TerritorySide, owner == 2 ? Paper : Ink);
        // The colour of the lines keeps a black mark apart from a dark board.
        using var outline = Stroke(owner == 2 ? PaperOutline : board.Skin.Line.WithAlpha(150), grid.Unit);
        canvas.DrawRoundRect(Around(point, TerritorySide, TerritorySide), PlateCorner * grid.Gap, PlateCorner * grid.Gap, outline);
    }

    void DrawMark(SKPoint point, in BoardPoint shown, SKFont letter, SKColor color)
    {
        var gap = grid.Gap;
        using var thin = Stroke(color, .06f * gap);
        if (!string.IsNullOrEmpty(shown.Label))
            DrawText(point, shown.Label, letter, color);
        switch (shown.Mark)
        {
            case ReferencePointType.RPT_NONE:
                break;
            case ReferencePointType.RPT_TRIANGLE:
                DrawOutline(point, thin, (0, -.25f), (.22f, .14f), (-.22f, .14f));
                break;
            case ReferencePointType.RPT_SQUARE:
                canvas.DrawRect(Around(point, .39f, .39f), thin);
                break;
            case ReferencePointType.RPT_CIRCLE:
                canvas.DrawCircle(point, .215f * gap, thin);
                break;
            case ReferencePointType.RPT_X:
                DrawCross(point, color);
                break;
            case ReferencePointType.RPT_ARROW:
                DrawOutline(point, thin, (0, -.27f), (.23f, 0), (.09f, 0), (.09f, .24f), (-.09f, .24f), (-.09f, 0), (-.23f, 0));
                break;
            case ReferencePointType.RPT_SENTE:
                DrawOutline(point, thin, (0, -.26f), (.22f, 0), (0, .26f), (-.22f, 0));
                break;
            case ReferencePointType.RPT_EXPLAIN:
                DrawText(point, "?", letter, color);
                break;
            case ReferencePointType.RPT_Boomb:
                DrawMine(point, color);
                break;
            default:
                DrawText(point, shown.MarkText, letter, color);
                break;
        }
    }

    void DrawOutline(SKPoint point, SKPaint paint, params (float X, float Y)[] corners)
    {
        using var path = new SKPath();
        path.AddPoly(Array.ConvertAll(corners, corner => point + new SKPoint(corner.X * grid.Gap, corner.Y * grid.Gap)));
        canvas.DrawPath(path, paint);
    }

    void DrawMine(SKPoint point, SKColor color)
    {
        var reach = .25f * grid.Gap;
        using var paint = Stroke(color, .07f * grid.Gap);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var spike = new SKPoint(cos * reach, sin * reach);
            canvas.DrawLine(point - spike, point + spike, paint);
        }
        paint.IsStroke = false;
        canvas.DrawCircle(point, .17f * grid.Gap, paint);
    }

    void DrawCross(SKPoint point, SKColor color)
    {
        var reach = CrossReach * grid.Gap;
        using var paint = Stroke(color, .085f * grid.Gap);
        canvas.DrawLine(point.X - reach, point.Y - reach, point.X + reach, point.Y + reach, paint);
        canvas.DrawLine(point.X + reach, point.Y - reach, point.X - reach, point.Y + reach, paint);
    }

    static SKPaint Stroke(SKColor color, float width) =>
        new() { Color = color, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, IsAntialias = true };

    void DrawForbidden(SKPoint point)
    {
        using var frame = Stroke(Seal, .09f * grid.Gap);
        canvas.DrawRoundRect(Around(point, .82f, .82f), .09f * grid.Gap, .09f * grid.Gap, frame);
        DrawCross(point, Seal);
    }

    void DrawNodes()
    {
        using var font = BoardFonts.SansBold.At(grid.Gap * .57f);
        using var faint = new SKPaint { Color = SKColors.Black.WithAlpha(150) };
        foreach (var node in board.Nodes)
            if (node.Disc is not null)
                black.DrawShadow(canvas, grid.Point(node.Row, node.Col), faint);
        foreach (var node in board.Nodes)
        {
            var point = grid.Point(node.Row, node.Col);
            if (node.Disc is { } disc)
            {
                using var paint = new SKPaint { Color = new SKColor(disc.ToUInt32()), IsAntialias = true };
                canvas.DrawCircle(point, grid.Gap * NodeRadius, paint);
            }
            DrawText(point, node.Text, font, node.Disc is null ? new SKColor(node.Ink.ToUInt32()) : Paper);
        }
        foreach (var node in board.Nodes)
            if (node.Sequence != "")
                DrawSequence(grid.Point(node.Row, node.Col), node.Sequence);
    }

    void DrawSequence(SKPoint point, string sequence)
    {
        var corner = point + new SKPoint(.34f * grid.Gap, -.34f * grid.Gap);
        using var font = BoardFonts.SansBold.At(grid.Gap * .32f);
        DrawPlate(corner, .18f + .18f * sequence.Length, .36f, Ink);
        DrawText(corner, sequence, font, Paper);
    }
}
