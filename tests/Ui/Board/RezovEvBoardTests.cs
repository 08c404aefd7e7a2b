using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Avalonia;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Media;
using Mochuan.Client.Ui.Board;
using static Mochuan.Rules.Model.ReferencePointType;

namespace Mochuan.Tests.Ui.Board;

public sealed class RezovEvBoardTests
{
    const int Black = 1, White = 2;

    readonly List<object> taps = [];
    RezovEvBoard board = null!;
    Window window = null!;

    /// <summary>Puts a board on the stage of a window, as the play screen has it.</summary>
    void Open(int lines, double width = 720, double height = 1440)
    {
        board = new RezovEvBoard { Width = 696 };
        board.InitBoard(lines, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
        var stage = new Stage();
        stage.Show(new Canvas { Children = { board } }, WindowLevel.Scene);
        Canvas.SetLeft(board, 12);
        Canvas.SetTop(board, 290);
        window = new Window { Width = width, Height = height, Content = stage };
        window.Show();
        Picture();
        Msgs.Inst.Reg(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, data => taps.Add(data[0]));
        Msgs.Inst.Reg(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_SPECIAL_NODE, data => taps.Add(((SpecialNode)data[0]).data!));
    }

    /// <summary>Where a point is seen in the window.</summary>
    Point At(int lines, double row, double col)
    {
        double first = lines switch { 9 => 60.4, 11 => 54, 13 => 49.6, _ => 42 }, gap = (696 - 2 * first) / (lines - 1);
        return board.TranslatePoint(new(first + gap * col, first + gap * row), window)!.Value;
    }

    void Click(Point point)
    {
        window.MouseDown(point, MouseButton.Left);
        window.MouseUp(point, MouseButton.Left);
    }

    /// <summary>What the window shows once everything has come to rest, as a fingerprint.</summary>
    string Picture()
    {
        Frame();
        World.Current.Step(60);
        return Frame();
    }

    string Frame()
    {
        using var frame = window.CaptureRenderedFrame()!;
        using var pixels = frame.Lock();
        var bytes = new byte[pixels.RowBytes * pixels.Size.Height];
        Marshal.Copy(pixels.Address, bytes, 0, bytes.Length);
        return Convert.ToHexString(SHA256.HashData(bytes));
    }

    [AvaloniaTheory]
    [InlineData(360, 720)]
    [InlineData(503, 1007)]
    [InlineData(1100, 1300)]
    public void A_click_on_every_intersection_gives_its_point(double width, double height)
    {
        Open(19, width, height);
        foreach (var lines in new[] { 9, 13, 19 })
        {
            board.InitBoard(lines, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
            board.DrawStone(White, 2, 5);
            for (var row = 0; row < lines; row++)
                for (var col = 0; col < lines; col++)
                {
                    taps.Clear();
                    Click(At(lines, row + .3, col - .3));
                    Assert.Equal([new RezovEvBoard.RowCol(row, col, (row, col) == (2, 5) ? White : 0)], taps);
                }
        }
    }

    [AvaloniaFact]
    public void A_thumbnail_numbers_only_its_last_move()
    {
        Open(19);
        var small = new MiniBoard { Width = 300, Lines = 9 };
        ((Canvas)board.Parent!).Children.Add(small);
        var cells = new BoardCell?[9, 9];
        cells[2, 5] = new() { stone = StoneColor.SC_BLACK, round = 1 };
        cells[3, 5] = new() { stone = StoneColor.SC_WHITE, round = 2 };
        var (plain, last, tried) = (Shown(SHOW_ROUND_TYPE.NO_ROUND, startRound: 0), Shown(SHOW_ROUND_TYPE.ALL_ROUND, startRound: 0), Shown(SHOW_ROUND_TYPE.ALL_ROUND, startRound: 2));
        Assert.Equal(3, new[] { plain, last, tried }.Distinct().Count());
        small.DrawStone(Black, 5, 2, number: "1");
        Assert.Equal(tried, Picture());

        string Shown(SHOW_ROUND_TYPE numbered, int startRound)
        {
            small.RefreshMiniBoard(cells, 9, isTry: false, startRound, lastRound: 3, numbered, numberCount: 0);
            return Picture();
        }
    }

    [AvaloniaFact]
    public void What_is_no_tap_on_a_point_reports_nothing()
    {
        Open(19);
        Click(At(19, -1, 4));
        Click(At(19, 4, 18.7));
        window.MouseDown(At(19, 3, 3), MouseButton.Left);
        window.MouseMove(At(19, 3, 9));
        window.MouseUp(At(19, 3, 9), MouseButton.Left);
        window.MouseDown(At(19, 3, 3), MouseButton.Right);
        window.MouseUp(At(19, 3, 3), MouseButton.Right);
        Assert.Empty(taps);
    }

    [AvaloniaFact]
    public void Positions_become_the_nearest_point_with_halves_to_even()
    {
        Open(19);
        (double X, double Y, int Row, int Col)[] cases =
        [
            (42 + 1.5 * 34, 42 + 2.5 * 34, 2, 2),
            (42 + 14.97 * 34, 42 + .47 * 34, 0, 15),
            (-40, 900, 18, 0),
            (42 + 19 * 34, 42, 0, 18),
        ];
        foreach (var (x, y, row, col) in cases)
            Assert.Equal(new RezovEvBoard.RowCol(row, col), board.GetClickRowCol(new(x, y)));
    }

    [AvaloniaFact]
    public void The_arrows_carry_a_stone_that_Enter_plays_unless_one_waits_for_confirmation()
    {
        Open(13);
        board.Focus();
        foreach (var key in new[] { PhysicalKey.ArrowUp, PhysicalKey.ArrowLeft, PhysicalKey.ArrowLeft, PhysicalKey.Enter })
            window.Press(key);
        Assert.Equal([new RezovEvBoard.RowCol(5, 4)], taps);

        var left = new List<Key>();
        window.KeyDown += (_, e) => left.Add(e.Key);
        board.DrawCrossLine(5, 4);
        window.Press(PhysicalKey.ArrowUp);
        window.Press(PhysicalKey.Enter);
        Assert.Equal([Key.Up, Key.Enter], left);
        Assert.Single(taps);

        // The next problem, or the same again: the arrows go on from where they were.
        board.HideCrossLine();
        window.Press(PhysicalKey.ArrowUp);
        board.DropCarriedStone();
        window.Press(PhysicalKey.Enter);
        Assert.Single(taps);

        // On to a button, and back to the same place.
        window.Press(PhysicalKey.ArrowUp);
        window.FocusManager.Focus(null);
        board.Focus();
        window.Press(PhysicalKey.ArrowLeft);
        window.Press(PhysicalKey.Enter);
        Assert.Equal(new RezovEvBoard.RowCol(3, 3), taps[^1]);
    }

    [AvaloniaFact]
    public void A_stone_that_has_been_shown_is_confirmed_by_a_click_or_by_Enter()
    {
        Open(9);
        var confirmed = 0;
        board.StoneConfirmed += () => confirmed++;
        Msgs.Inst.Reg(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, data =>
        {
            var (row, col, _) = (RezovEvBoard.RowCol)data[0];
            board.DrawStone(Black, row, col, isTransparent: true);
        });
        board.Focus();

        // Held down since the screen before.
        for (var times = 0; times < 3; times++)
            window.KeyPressQwerty(PhysicalKey.Enter, RawInputModifiers.None);
        window.KeyReleaseQwerty(PhysicalKey.Enter, RawInputModifiers.None);
        Assert.Empty(taps);
        window.Press(PhysicalKey.Enter);
        Assert.Equal((1, new RezovEvBoard.RowCol(4, 4)), (confirmed, Assert.Single(taps)));

        Click(At(9, 2, 6));
        World.Current.Step(19);
        Click(At(9, 2, 6));
        Assert.Equal((1, 2), (confirmed, taps.Count));
        World.Current.Step(2);
        Click(At(9, 2, 6));
        Click(At(9, 3, 6));
        Assert.Equal((2, 3), (confirmed, taps.Count));
    }

    [AvaloniaFact]
    public void On_the_players_turn_the_pointer_carries_a_stone_to_free_points()
    {
        Open(19);
        board.DrawStone(White, 3, 3);
        var still = Picture();
        window.MouseMove(At(19, 9, 9));
        Assert.Equal(still, Picture());
        board.HoverColor = Black;
        var carried = Picture();
        Assert.NotEqual(still, carried);
        window.MouseMove(At(19, 8.8, 9.3));
        Assert.Equal(carried, Picture());
        window.MouseMove(At(19, 3, 3));
        Assert.Equal(still, Picture());
        board.MayPlayAt = (row, col) => (row, col) != (4, 5);
        window.MouseMove(At(19, 4, 5));
        Assert.Equal(still, Picture());
        window.MouseMove(new(5, 5));
        Assert.Equal(still, Picture());
    }

    [AvaloniaFact]
    public void A_marker_takes_the_tap_only_when_it_is_clickable()
    {
        Open(19);
        BoardCell[] cells = [new() { x = 3, y = 15, referencePointType = RPT_ALPHABET, referenceValue = "21", data = "variation" }];
        board.ShowBoardFloatLayer(cells, 19, bindEvent: false);
        board.ShowMiniBoardFloatLayer(cells);
        Click(At(19, 3, 15));
        board.HideMiniBoardFloatLayer();
        board.ShowBoardFloatLayer(cells, 19, bindEvent: true);
        Click(At(19, 3, 15));
        Assert.Equal([new RezovEvBoard.RowCol(3, 15), "variation"], taps);
    }

    [AvaloniaFact]
    public void An_element_of_the_screen_stays_on_its_point_until_it_is_taken_off()
    {
        Open(9);
        var empty = Picture();
        var hint = new Border { Width = 20, Height = 20, Background = Brushes.Red };
        board.AddOhterPieceCom(hint, 0, 0);
        board.AddOhterPieceCom(hint, 2, 4);
        foreach (var lines in new[] { 19, 9 })
        {
            board.InitBoard(lines, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
            Assert.NotEqual(empty, Picture());
            Assert.Equal(0, Point.Distance(At(lines, 2, 4), hint.TranslatePoint(new(10, 10), window)!.Value), 0.1);
        }
        board.RemoveOhterPieceCom(hint);
        Assert.Equal(empty, Picture());
    }

    [AvaloniaFact]
    public void Captured_stones_leave_their_points_free_while_they_fly()
    {
        Open(19);
        var empty = Picture();
        board.EatStone([new SetPiece(4, 7, StoneColor.SC_BLACK), new SetPiece(5, 7, StoneColor.SC_BLACK)], window);
        World.Current.Step(4);
        Assert.NotEqual(empty, Frame());
        Click(At(19, 7, 4));
        Assert.Equal([new RezovEvBoard.RowCol(7, 4)], taps);
        board.DrawStone(White, 7, 4);
        var played = Picture();
        board.DrawStone(0, 7, 4);
        Assert.NotEqual(played, Picture());
        Assert.Equal(empty, Picture());
    }

    [AvaloniaFact]
    public void All_that_can_be_shown_looks_different_and_goes_away()
    {
        Open(19);
        var empty = Picture();
        Action[] operations =
        [
            () => board.DrawStone(Black, 4, 6),
            () => board.DrawStone(White, 4, 6),
            () => board.DrawStone(White, 4, 6, isTransparent: true),
            () => board.DrawStone(White, 4, 6, isLastRound: true),
            () => board.DrawStone(White, 4, 6, number: "7"),
            () => board.DrawStone(White, 4, 6, isLastRound: true, number: "7"),
            () => { board.DrawStone(White, 4, 6, isLastRound: true); board.SetDumiaoCount(7); },
            () => board.DrawStone(0, 4, 6, mark: RPT_ALPHABET, markText: "A"),
            () => board.DrawStone(0, 4, 6, mark: RPT_NUMBER, markText: "1"),
            .. new[] { RPT_TRIANGLE, RPT_SQUARE, RPT_CIRCLE, RPT_X, RPT_ARROW, RPT_SENTE, RPT_EXPLAIN, RPT_Boomb }
                .Select<ReferencePointType, Action>(mark => () => board.DrawStone(0, 4, 6, mark: mark)),
            () => board.ShowBan(4, 6),
            () => board.DrawCrossLine(4, 6),
            () => board.ShowTrendPoint(Black, 4, 6),
            () => board.ShowTrendPoint(White, 4, 6),
            () => board.ShowBoardFloatLayer([new() { x = 4, y = 6, referencePointType = RPT_ALPHABET, referenceValue = "4" }], 19, false),
            () => board.ShowBoardFloatLayer([new() { x = 4, y = 6, referencePointType = RPT_String, referenceValue = "C", data = Colors.Red }], 19, false),
            () => board.ShowBoardFloatLayer([new() { x = 4, y = 6, referencePointType = RPT_HANDNUM_INDEX, referenceValue = "4", Superscript = "2" }], 19, false),
            () => board.ShowBoardFloatLayer([new() { x = 4, y = 6, referencePointType = RPT_ALPHABET, referenceValue = "24", labelOnTheStone = "4" }], 19, false),
            () => board.HideCoordinateNum(),
            () => board.SetSkin(new() { skin_type = 1, skin_id = 2 }),
        ];
        var seen = new HashSet<string> { empty };
        foreach (var operation in operations)
        {
            operation();
            Assert.True(seen.Add(Picture()), $"Operation {Array.IndexOf(operations, operation)} shows nothing of its own.");
            board.SetSkin(new() { skin_type = 1, skin_id = 1 });
            board.HideAllTrendPoint();
            board.HideBoardFloatLayer();
            board.InitBoard(19, RezovEvBoard.BoardStyle.Woody, showCoordinate: true);
            Assert.Equal(empty, Picture());
        }
    }

    [AvaloniaFact]
    public void The_model_is_drawn_with_the_numbers_that_were_asked_for()
    {
        Open(19);
        var cells = new BoardCell[19, 19];
        for (var row = 0; row < 19; row++)
            for (var col = 0; col < 19; col++)
                cells[row, col] = new();
        (int Row, int Col, int Round)[] stones = [(2, 5, 90), (3, 5, 91), (10, 3, 100)];
        foreach (var (row, col, round) in stones)
            (cells[row, col].stone, cells[row, col].round) = (round % 2 == 0 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK, round);
        (int Start, SHOW_ROUND_TYPE Numbered, int Count, string[] Numbers)[] cases =
        [
            (1, SHOW_ROUND_TYPE.NO_ROUND, 0, ["", "", ""]),
            (1, SHOW_ROUND_TYPE.ALL_ROUND, 0, ["90", "91", "100"]),
            (100, SHOW_ROUND_TYPE.ALL_ROUND, 0, ["", "", "1"]),
            (1, SHOW_ROUND_TYPE.LAST_ROUND, 10, ["", "91", "100"]),
        ];
        foreach (var (start, numbered, count, numbers) in cases)
        {
            board.InitBoard(19, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
            board.RefreshBoard(cells, 19, isTry: false, start, lastRound: 101, numbered, count);
            var drawn = Picture();
            board.InitBoard(19, RezovEvBoard.BoardStyle.Rocky, showCoordinate: true);
            foreach (var ((row, col, round), number) in stones.Zip(numbers))
                board.DrawStone(round % 2 == 0 ? White : Black, row, col, isLastRound: round == 100, number);
            Assert.Equal(Picture(), drawn);
        }
    }
}
