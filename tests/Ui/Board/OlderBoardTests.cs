using System.Runtime.CompilerServices;
using Avalonia.Layout;
using Avalonia.Threading;
using Mochuan.Client.Ui.Board;
using static Mochuan.Client.Ui.Board.BoardHitTest.LockTimeType;

namespace Mochuan.Tests.Ui.Board;

public sealed class OlderBoardTests : StageFixture
{
    readonly List<(int Row, int Col)> taps = [];

    [AvaloniaTheory]
    [InlineData(nameof(ShareBoard))]
    [InlineData(nameof(ChessBoard))]
    [InlineData(nameof(ShareBoardMini))]
    [InlineData(nameof(FariyMiniGoBoard))]
    [InlineData(nameof(PhysicsBoard))]
    public void Every_board_reports_the_point_that_is_clicked(string name)
    {
        var board = Show<RezovEvBoard>(name switch
        {
            nameof(ShareBoard) => new ShareBoard(),
            nameof(ChessBoard) => new ChessBoard(),
            nameof(ShareBoardMini) => new ShareBoardMini(),
            nameof(PhysicsBoard) => new PhysicsBoard(),
            _ => new RezovEvBoard(),
        });
        if (board is ObjectBoard older)
        {
            older.SetBoardSize(9);
            older.PointTapped += Note;
        }
        else if (board is PhysicsBoard)
            Msgs.Inst.Reg(eEventType.CLICK_PHYSICS_BOARD, data => Note((RezovEvBoard.RowCol)data[0]));
        else
        {
            new FariyMiniGoBoard(board).InitBoard(9, RezovEvBoard.BoardStyle.Woody, showCoordinate: false);
            Msgs.Inst.Reg(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, data => Note((RezovEvBoard.RowCol)data[0]));
        }

        (int, int)[] points = [(0, 0), (2, 7), (8, 8)];
        foreach (var (row, col) in points)
            ClickPoint(board, row, col);

        Assert.Equal(points, taps);
    }

    [AvaloniaFact]
    public void The_game_board_confirms_only_a_move_that_may_be_made_and_takes_no_taps_while_locked()
    {
        var board = Show(new ChessBoard());
        var check = new CheckBoard(board);
        var confirmations = 0;
        check.Hit += Note;
        Msgs.Inst.Reg(eEventType.Function_ConfirmClick, _ => confirmations++);

        foreach (var canPut in new[] { false, true })
        {
            board.DrawLittleHandConfrim(0, 18, canPut);
            Click(Find<Button>("ConfirmBtn"));
        }
        board.HideLittleHandConfirm();
        check.LockBoard(1000, TiHuanLCFS);
        ClickPoint(board, 3, 3);
        Assert.Equal([1000, 5, 7], new[] { check.LockBoard(5, TiHuanLongBetter), check.LockBoard(5, TiHuanShortBetter), check.LockBoard(2, DieJia) }
            .Select(seconds => Math.Round(seconds)));
        check.Init();
        ClickPoint(board, 7, 12);

        Assert.Equal(1, confirmations);
        Assert.Equal([(7, 12)], taps);
    }

    [AvaloniaTheory]
    [InlineData(nameof(ObjectBoardKind.Share), "", ReferencePointType.RPT_NONE, 0)]
    [InlineData(nameof(ObjectBoardKind.Game), "", ReferencePointType.RPT_SQUARE, 1)]
    [InlineData(nameof(ObjectBoardKind.Mini), "2", ReferencePointType.RPT_SQUARE, 0)]
    public void The_kinds_differ_in_numbers_marks_and_captures(string kind, string numberLeft, ReferencePointType mark, int flying)
    {
        var board = Show(new SeenBoard(kind switch { "Game" => ObjectBoardKind.Game, "Mini" => ObjectBoardKind.Mini, _ => ObjectBoardKind.Share }));
        var cells = new BoardCell[19, 19];
        for (var i = 0; i < cells.Length; i++)
            cells[i / 19, i % 19] = new();
        cells[0, 1] = new() { stone = StoneColor.SC_BLACK, round = 1, referencePointType = ReferencePointType.RPT_SQUARE };
        cells[3, 4] = new() { stone = StoneColor.SC_WHITE, round = 2 };

        board.RefreshBoard(cells, startRound: 2, lastRound: 3);
        Assert.Equal(("", "1"), (board.Shown.Points[0, 1].Number, board.Shown.Points[3, 4].Number));
        board.RefreshBoard(cells, 19, isTry: false, startRound: 2, lastRound: 3, SHOW_ROUND_TYPE.ALL_ROUND, numberCount: 0);
        board.RefreshBoard(cells, 19, isTry: false, startRound: 2, lastRound: 3, SHOW_ROUND_TYPE.NO_ROUND, numberCount: 0);
        Assert.Equal((numberLeft, mark, (3, 4)), (board.Shown.Points[3, 4].Number, board.Shown.Points[0, 1].Mark, board.Shown.LastMove));

        board.ShowPieceWaterEffect(3, 4);
        board.EatPointAnmi(new(1, 0, StoneColor.SC_BLACK), takepieceCount: 1, currentSeq: 0);
        Assert.Equal(flying, board.Shown.Flying.Count);
        Run(0.7);
        Assert.Empty(board.Shown.Flying);
    }

    [AvaloniaFact]
    public void A_point_has_a_mark_and_a_label_each_hidden_by_itself()
    {
        var board = Show(new ChessBoard());
        board.ShowMark(3, 4, ObjectBoard.ShareBoardMarkType.Square);
        board.ShowMarkLabel(3, 4, "A");
        board.ShowMark(3, 4, ObjectBoard.ShareBoardMarkType.Circle);
        Assert.True(Drawn(board).Points[3, 4] is { Mark: ReferencePointType.RPT_SQUARE, Label: "A" });
        board.HideMark(3, 4);
        Assert.True(Drawn(board).Points[3, 4] is { Mark: ReferencePointType.RPT_NONE, Label: "A" });
        board.ShowMark(3, 4, ObjectBoard.ShareBoardMarkType.Circle);
        board.HideMarkLabel(3, 4);
        Assert.True(Drawn(board).Points[3, 4] is { Mark: ReferencePointType.RPT_CIRCLE, Label: "" });
    }

    [AvaloniaFact]
    public void A_number_and_the_territory_come_back_after_they_were_hidden()
    {
        var board = Show(new ChessBoard());
        board.SetBoardSize(9);
        World.Current.Root.Run(board.AsyInitBoard());
        Run(2.5);
        board.DrawRoundNum(8, 8, 1, "81");
        board.DrawLastPieceAnmi(8, 8);
        board.ShowTrendPoint(2, 8, 8);

        board.HideLastPieceRoundNum();
        board.SetTrendPoint(false);
        Assert.True(Drawn(board).Points[8, 8] is { Stone: 1, Number: "", Territory: 0 });
        board.ShowLastPiceceRoundNum();
        board.SetTrendPoint(true);
        Assert.True(Drawn(board).Points[8, 8] is { Number: "81", Territory: 2 });
    }

    [AvaloniaFact]
    public void The_plain_board_keeps_its_stones_when_it_is_set_up_again_and_reads_a_thumbnail_by_columns()
    {
        var view = Show(new RezovEvBoard());
        var (board, cells) = (new FariyMiniGoBoard(view), new BoardCell?[9, 9]);
        cells[2, 5] = new() { stone = StoneColor.SC_WHITE, round = 1 };

        board.RefreshMiniBoard(cells, 9);
        Assert.Equal(-1, board.DrawStone(3, 5, 2));
        board.InitBoard(9, RezovEvBoard.BoardStyle.Woody, showCoordinate: false);
        Assert.Equal((2, null), (Picture(view).Points[5, 2].Stone, Picture(view).LastMove));
        board.Clear();
        Assert.Equal(0, Picture(view).Points[5, 2].Stone);
    }

    [AvaloniaFact]
    public void The_bus_drives_the_physics_board_while_it_is_shown()
    {
        var board = Show(new PhysicsBoard());
        var shown = Picture(board);

        Msgs.Inst.Fire(eEventType.PHYSICS_BOARD_DRAW_STONE, new RezovEvBoard.RowCol(3, 4), 2);
        Msgs.Inst.Fire(eEventType.PHYSICS_BOARD_DRAW_STONE_MARK, new PhysicsBoard.MarkData(3, 5, PhysicsBoard.StoneMarkType.SystemBoom));
        Msgs.Inst.Fire(eEventType.PHYSICS_BOARD_DRAW_STONE_MARK, new PhysicsBoard.MarkData(3, 6, (PhysicsBoard.StoneMarkType)7));
        Assert.Single(shown.Nodes);
        Msgs.Inst.Fire(eEventType.PHYSICS_BOARD_HIDE_ALL_STONE_MARK);
        ((Panel)board.Parent!).Children.Clear();
        Msgs.Inst.Fire(eEventType.PHYSICS_BOARD_DRAW_STONE, new RezovEvBoard.RowCol(3, 4), 1);

        Assert.Equal((2, 0), (shown.Points[3, 4].Stone, shown.Nodes.Count));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "board")]
    static extern ref BoardPicture Picture(RezovEvBoard board);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CopyToDraw")]
    static extern BoardPicture Drawn(RezovEvBoard board);

    void Note(RezovEvBoard.RowCol point) => taps.Add((point.row, point.col));

    T Show<T>(T board) where T : RezovEvBoard
    {
        board.VerticalAlignment = VerticalAlignment.Center;
        stage.Show(new Panel { Children = { board } }, WindowLevel.Scene);
        Dispatcher.UIThread.RunJobs();
        Run(0.5);
        return board;
    }

    void ClickPoint(RezovEvBoard board, int row, int col)
    {
        var spot = new Border { Width = 2, Height = 2 };
        board.AddOhterPieceCom(spot, row, col);
        Dispatcher.UIThread.RunJobs();
        Click(spot);
    }

    sealed class SeenBoard(ObjectBoardKind kind) : ObjectBoard(kind)
    {
        public BoardPicture Shown => Picture(this);
    }
}
