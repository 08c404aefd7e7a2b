using Avalonia.Controls;
using Avalonia.Media;
using Mochuan.Client.Ui.Board;
using static Mochuan.Rules.Model.ReferencePointType;

namespace Mochuan.Gallery;

/// <summary>
/// The sheet of boards: every kind of mark on a full-sized one; 9, 13 and 19 lines empty, in the middle game, at its end
/// with numbers, and as a thumbnail; then the skins.
/// </summary>
sealed class Boards : Canvas
{
    const int Black = 1, White = 2;

    /// <summary>Whole games: two letters a move, column and row.</summary>
    static readonly (int Lines, string Moves)[] Games =
    [
        (9, "dcfdefbefcddeegdgcggedbcgeehcddghfcfhhdedfceghccdbfgegfhcgdhcbhgiggibbabgfhiihfffebafibgiiacdichgieicaaa"),
        (13, "cjehchkhjkhegkkekccdhcecejlkdgkkegjjikgbhhcfhbfcbgbfjlldlcagahafgafahamcmbmdlajdkljcgdjbfekbfggchdieijjillmliiig"
            + "hgcgbhihdfdeeeedhfgefdgfifjfggffefidjakaialmkmmkmmiblmic"),
        (19, "dcfnopbekdfhndejgcqpqqrqpqrokqpnqcefpgqiqhpiplnnmpfqqknihqcqiephrhrinllnrrsrngcbqgqrkodmdbccprrshhlihjkhkfmgmfnh"
            + "ohoiogllgrdaeacadsddecfbebfcgbfalggamhmisiharjimikjghffdrmhdpsjblbfldqcpdpdobsdrercrcsbreqgpeodnkmlmknjlfrfpiokb"
            + "lclamakambrnfogoqmephnhejfigkljkhmifjjkkhgiihiijhlihidicjcibgfmklononplhqsrrkcokolgejmilhknkfgegfffehpqnghfignfm"
            + "snsosminjnppooonmgpomlmmmoqjpkpjaraqkggkgjfjglfkhoenrkasesargqmnpmgmgiomnm"),
    ];

    public Boards()
    {
        Background = Brushes.Transparent;
        ShowMarks(Add(new RezovEvBoard(), 12, 12, 696, lines: 19));
        foreach (var (row, (lines, moves)) in Games.Index())
        {
            double y = 736 + row * 182;
            Add(new RezovEvBoard(), 12, y, 168, lines);
            Play(Add(new RezovEvBoard(), 188, y, 168, lines), lines, moves, percent: 40);
            Play(Add(new RezovEvBoard(), 364, y, 168, lines), lines, moves, percent: 100, numbered: true);
            Play(Add(new MiniBoard(), 540, y, 168, lines), lines, moves, percent: 70);
        }
        for (var skin = 2; skin <= 6; skin++)
        {
            var board = Add(new RezovEvBoard(), 12 + (skin - 2) * 141, 1286, 132, Games[0].Lines);
            board.SetSkin(new() { skin_type = 1, skin_id = skin });
            board.SetSkin(new() { skin_type = 2, skin_id = 1001 + skin % 2 });
            Play(board, Games[0].Lines, Games[0].Moves, percent: 40);
        }
    }

    RezovEvBoard Add(RezovEvBoard board, double x, double y, double width, int lines)
    {
        board.Width = width;
        SetLeft(board, x);
        SetTop(board, y);
        board.InitBoard(lines, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
        Children.Add(board);
        return board;
    }

    static void Play(RezovEvBoard board, int lines, string moves, int percent, bool numbered = false)
    {
        var game = new ChessData();
        game.Init(lines);
        foreach (var move in moves.Chunk(2).Take(moves.Length / 2 * percent / 100))
            game.PutStone(move[0] - 'a', move[1] - 'a');
        game.board.GetData(out _, out var cells, out _);
        board.RefreshBoard(cells, lines, isTry: false, startRound: 1, game.board.currRound, numbered ? SHOW_ROUND_TYPE.ALL_ROUND : SHOW_ROUND_TYPE.NO_ROUND, numberCount: 0);
    }

    static void ShowMarks(RezovEvBoard board)
    {
        ReferencePointType[] shapes =
            [RPT_TRIANGLE, RPT_SQUARE, RPT_CIRCLE, RPT_X, RPT_ARROW, RPT_SENTE, RPT_EXPLAIN, RPT_Boomb, RPT_ALPHABET, RPT_NUMBER];
        for (var i = 0; i < shapes.Length; i++)
            for (var color = 0; color <= White; color++)
                board.DrawStone(color, 2 + color, 1 + i, mark: shapes[i], markText: shapes[i] == RPT_NUMBER ? "12" : "A");

        string[] numbers = ["7", "36", "137", "254"];
        for (var i = 0; i < numbers.Length; i++)
            board.DrawStone(i % 2 == 0 ? Black : White, 2, 13 + i, number: numbers[i]);
        board.DrawStone(White, 3, 13, isLastRound: true, number: "255");

        for (var color = 0; color <= White; color++)
            for (var owner = Black; owner <= White; owner++)
            {
                board.DrawStone(color, 7, 2 + 2 * color + owner, number: "48");
                if (board.CanShowTrends(owner, 7, 2 + 2 * color + owner))
                    board.ShowTrendPoint(owner, 7, 2 + 2 * color + owner);
            }

        string[] styles = ["21", "22", "23", "4", "5", "6", "7", "8"];
        var red = Color.FromRgb(179, 62, 62);
        BoardCell[] markers =
        [
            .. styles.Select((style, i) => new BoardCell { x = 7, y = 10 + i, referencePointType = RPT_ALPHABET, referenceValue = style }),
            .. "ABC".Select((letter, i) =>
                new BoardCell { x = 10, y = 2 + i, referencePointType = RPT_String, referenceValue = $"{letter}", data = red }),
            new() { x = 10, y = 13, referencePointType = RPT_HANDNUM_INDEX, referenceValue = "1", labelOnTheStone = "56.3", Superscript = "1" },
        ];
        board.ShowBoardFloatLayer(markers, 19, bindEvent: true);
        board.ShowBan(10, 7);
        board.DrawStone(Black, 14, 9);
        board.DrawCrossLine(14, 9);
        board.DrawStone(White, 10, 10, isTransparent: true);
    }
}
