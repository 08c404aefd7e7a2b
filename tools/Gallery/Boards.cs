/*
 * Builds the whole sheet in its constructor, at fixed coordinates. Add gives a board its size,
 * place and lines and puts it on the canvas; only then are skins, stones and marks applied to it.
 * PutStones fills the boards that show a game, while ShowMarks sets out the marks on the large
 * one. Nothing is measured, so a board that is moved or resized must be checked against its
 * neighbours by hand.
 */
using Avalonia.Controls;
using Avalonia.Media;
using Mochuan.Client.Model;
using Mochuan.Client.Ui.Board;
using static Mochuan.Client.Model.ReferencePointType;

namespace Mochuan.Gallery;

/// <summary>The sheet of boards: every kind of mark on a full-sized one, then the skins on all sizes, empty, in the middle game and full.</summary>
sealed class Boards : Canvas
{
    const int Black = 1, White = 2;

    public Boards()
    {
        Background = Brushes.Transparent;
        var marks = Add(new RezovEvBoard(), 12, 16, 696, lines: 19);
        ShowMarks(marks);
        (int Lines, int Stones)[] sizes = [(19, 361), (13, 80), (9, 0), (11, 50), (19, 120), (9, 40)];
        // Three boards to a row: i = 4 stands in the second column of the second row, at 12 + 236
        // = 248 and 752 + 242 = 994.
        for (int i = 0; i < sizes.Length; i++)
        {
            var (lines, stones) = sizes[i];
            var board = Add(new RezovEvBoard(), 12 + i % 3 * 236, 752 + i / 3 * 242, 224, lines);
            board.SetSkin(new() { skin_type = 1, skin_id = i + 1 });
            board.SetSkin(new() { skin_type = 2, skin_id = 1001 + i % 2 });
            PutStones(board, lines, stones);
        }
        PutStones(Add(new MiniBoard(), 12, 1250, 170, lines: 19), 19, 120);
        PutStones(Add(new MiniBoard(), 200, 1250, 170, lines: 9), 9, 30);
        for (int i = 0; i < 4; i++)
        {
            // Two large stones and two small ones, each pair in both colours. Top and radius add
            // up to 1324 for both sizes.
            var stone = new Stone { Color = 1 + i % 2, Radius = i < 2 ? 34 : 11 };
            SetLeft(stone, 420 + i * 76);
            SetTop(stone, i < 2 ? 1290 : 1313);
            Children.Add(stone);
        }
    }

    RezovEvBoard Add(RezovEvBoard board, double x, double y, double width, int lines)
    {
        board.Width = width;
        SetLeft(board, x);
        SetTop(board, y);
        // Comes before any drawing, since callers draw on the board as soon as it is returned.
        board.InitBoard(lines, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
        Children.Add(board);
        return board;
    }

    /// <summary>Spreads numbered stones evenly; the last one is the last move.</summary>
    static void PutStones(RezovEvBoard board, int lines, int count)
    {
        // Steps of 50 reach every point once before one repeats, as long as the lines are
        // divisible by neither 2 nor 5. On 19 lines i = 8 gives 400 % 361 = 39, which is 2 and 1.
        // With 10 lines the third stone would fall on the first.
        int points = lines * lines;
        for (int i = 0; i < count; i++)
            board.DrawStone(i % 2 == 0 ? Black : White, i * 50 % points / lines, i * 50 % points % lines, isLastRound: i == count - 1);
    }

    static void ShowMarks(RezovEvBoard board)
    {
        // Each group below has points of its own, up to coordinate 17, so this needs the board of
        // 19 lines; a new mark should take a free point.
        ReferencePointType[] shapes = [RPT_TRIANGLE, RPT_SQUARE, RPT_CIRCLE, RPT_X, RPT_ALPHABET, RPT_NUMBER];
        for (int i = 0; i < shapes.Length; i++)
            for (int color = 0; color <= White; color++)
                board.DrawStone(color, 2 + color, 2 + i, mark: shapes[i], markText: shapes[i] == RPT_NUMBER ? "12" : "A");

        // One, two and three digits, to show how the text fits on a stone.
        string[] numbers = ["7", "36", "137", "254"];
        for (int i = 0; i < numbers.Length; i++)
            board.DrawStone(i % 2 == 0 ? Black : White, 2, 10 + i, number: numbers[i]);
        board.DrawStone(White, 3, 10, isLastRound: true, number: "255");

        // Each pair of colour and owner gets its own point, from 3 to 8: colour 1 with owner 2
        // stands at 2 + 2 + 2 = 6. The board itself decides whether the owner's mark is shown
        // there.
        for (int color = 0; color <= White; color++)
            for (int owner = Black; owner <= White; owner++)
            {
                board.DrawStone(color, 7, 2 + 2 * color + owner);
                if (board.CanShowTrends(owner, 7, 2 + 2 * color + owner)) board.ShowTrendPoint(owner, 7, 2 + 2 * color + owner);
            }

        string[] styles = ["21", "22", "23", "4", "5", "6", "7", "8"];
        board.ShowBoardFloatLayer(styles.Select((style, i) => new BoardCell { x = 7, y = 10 + i, referencePointType = RPT_ALPHABET, referenceValue = style }), 19, bindEvent: true);
        board.ShowBoardFloatLayer("ABC".Select((letter, i) => new BoardCell { x = 10, y = 2 + i, referencePointType = RPT_String, referenceValue = $"{letter}", data = Color.FromRgb(179, 62, 62) }), 19, bindEvent: true);
        board.ShowBan(10, 7);
        board.DrawStone(Black, 14, 9);
        // Drawn on the same point as the stone before it, to show the two together.
        board.DrawCrossLine(14, 9);
        board.DrawStone(White, 10, 10, isTransparent: true);
    }
}
