using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Practice.Engine;
using Mochuan.Tests.Ui;

namespace Mochuan.Tests.Features.Records;

public sealed class RecorderTests : StageFixture
{
    static readonly RecordDetails Details = new("青山", "白云", "");

    static RecordChessController Recorder => RecordChessController.Inst;

    /// <summary>Each move of the record as its colour and its column.</summary>
    static string Moves => string.Join(' ', Recorder.chessBookRoom.GetChessData().setPiece.mainBranch.Select(move => $"{(int)move.side}:{move.x}"));

    [AvaloniaTheory]
    [InlineData(0, true, 375, StoneColor.SC_BLACK, "")]
    [InlineData(0, false, 650, StoneColor.SC_BLACK, "")]
    [InlineData(1, true, 0, StoneColor.SC_BLACK, "")]
    [InlineData(2, false, 0, StoneColor.SC_WHITE, "15,3 3,15")]
    [InlineData(7, true, 0, StoneColor.SC_WHITE, "3,3 15,3 3,9 9,9 15,9 3,15 15,15")]
    public void A_record_without_moves_comes_back_with_its_rules(int handicap, bool isChinese, int komi, StoneColor toMove, string stones)
    {
        Recorder.SaveRule(Details, handicap, isChinese);
        Assert.True(Recorder.InitChessInfo());
        var (rule, board) = (Recorder.Game.rule, Recorder.Try.GetChessData.board);
        Assert.Equal((handicap, isChinese, komi, toMove), (rule.handicap, rule.IsChinaRule, rule.komi, board.currStone));
        Assert.Equal(stones, string.Join(' ', rule.initPieces.Select(stone => $"{stone.x},{stone.y}")));

        UserInfoData.Inst.Self.uid++;
        Assert.False(Recorder.InitChessInfo());
    }

    [AvaloniaTheory]
    [InlineData("", "白云", "黑方不能为空", "")]
    [InlineData("abcdefghijklmnop", "", "黑方不能超过15个字符", "黑方不能超过15个字符")]
    [InlineData("青山", "白[云]", "白方不能包含特殊字符", "白方不能包含特殊字符")]
    [InlineData("Alice Smith", "Bob O'Neil-Li", "", "")]
    [InlineData("アリス・スミス", "李·白", "", "")]
    public void Names_are_checked(string black, string white, string atTheEnd, string atTheStart)
    {
        var details = new RecordDetails(black, white, "a (b) c");
        Assert.Equal((atTheEnd, atTheStart), (details.Complaint(), details.Complaint(mayBeEmpty: true)));
    }

    [AvaloniaFact]
    public void An_unreadable_record_is_not_overwritten()
    {
        const string Damaged = "AP[qivwq](;SZ[99];B[aa])";
        World.Current.Preferences.SetText(RecordChessStore.OfUser(RecordChessStore.stroage_key), Damaged);
        Assert.False(Recorder.InitChessInfo());
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Assert.Equal(Damaged, World.Current.Preferences.GetText(RecordChessStore.OfUser("qivwq_record_chess_unreadable")));
    }

    [AvaloniaTheory]
    [InlineData("xx", StoneColor.SC_BLACK)]
    [InlineData("-", StoneColor.SC_WHITE)]
    [InlineData("x-", StoneColor.SC_BLACK)]
    [InlineData("x-x", StoneColor.SC_WHITE)]
    [InlineData("xx<-", StoneColor.SC_BLACK)]
    public void The_AI_is_asked_for_the_colour_that_is_to_move_after_passes(string steps, StoneColor toMove)
    {
        Recorder.SaveRule(Details, 0, chineseRule: true);
        foreach (var (column, step) in steps.Index())
        {
            if (step == 'x')
                Recorder.ConfirmPutStone(row: 9, column);
            else if (step == '<')
                Recorder.Try.Step(-1);
            else
                Recorder.Pass();
        }
        Recorder.MergeTryToChessbook(Recorder.Try.Rebase);

        var position = ReqKatagoParam.CreateOrleneParm(Recorder.Try.GetChessData, Recorder.Game.rule);
        Assert.Equal(toMove, GameLine.Read(position.pieces)!.ToMove);
    }

    [AvaloniaFact]
    public void A_pass_is_taken_back_alone_and_outlives_a_restart()
    {
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Put(0, 1);
        Recorder.Pass();
        Recorder.Undo();
        Put(2);
        Recorder.Pass();
        Assert.True(Recorder.InitChessInfo());
        Put(3);
        Assert.Equal("1:0 2:1 1:2 1:3", Moves);
    }

    [AvaloniaFact]
    public void Tried_moves_replace_later_ones_only_when_the_user_agrees()
    {
        var analyses = 0;
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Put(0, 1, 2);
        Recorder.Try.GoTo(1);
        Recorder.Pass();
        Recorder.OnClickTry();
        Put(5, 6);

        Recorder.MergeTryToChessbook(() => analyses++);
        Click(Find<Button>("cancle"));
        Assert.Equal(("1:0 2:1 1:2", 0), (Moves, analyses));

        Run(1);
        Recorder.MergeTryToChessbook(() => analyses++);
        Click(Find<Button>("sure"));
        Put(7);
        Recorder.MergeTryToChessbook(() => analyses++);
        Recorder.InitChessInfo();
        Assert.Equal(("1:0 1:5 2:6 1:7", 2), (Moves, analyses));
    }

    [AvaloniaFact]
    public void A_move_replaces_later_ones_only_when_the_user_agrees_and_changes_can_be_undone()
    {
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Put(0, 1, 2, 3);
        Recorder.Try.GoTo(1);
        Put(0);
        Assert.Null(WindowManger.Inst.Find<NewAlert>());
        Put(5);
        Click(Find<Button>("cancle"));
        Assert.Equal("1:0 2:1 1:2 2:3", Moves);

        Run(1);
        Put(5);
        Click(Find<Button>("sure"));
        Assert.Equal("1:0 2:5", Moves);
        Recorder.Undo();
        Recorder.InitChessInfo();
        Assert.Equal("1:0 2:1 1:2 2:3", Moves);

        Recorder.Undo();
        Recorder.Undo();
        Assert.Equal("1:0 2:1", Moves);
        Put(6);
        Assert.Equal("1:0 2:1 1:6", Moves);
    }

    [AvaloniaFact]
    public void A_recorder_opened_from_elsewhere_leaves_the_unfinished_record_alone()
    {
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Put(0, 1);

        Recorder.ShowRecordChessPanel(ShowRecordChessSource.live);
        Assert.Equal((19, "", false), (Recorder.Game.rule.boardSize, Moves, Visible<Button>().Any(button => button.Name == "start")));
        Put(5);
        Assert.Equal("1:5", Moves);
        Recorder.SaveChess(Details, StoneColor.SC_BLACK);
        WindowManger.Inst.Find<RecordChessPanel>()!.Close();
        Run(1);

        Recorder.ShowRecordChessPanel();
        Assert.Equal("1:0 2:1", Moves);
    }

    [AvaloniaFact]
    public void Paid_analyses_outlive_the_record()
    {
        var move = new SetPiece(3, 3, StoneColor.SC_BLACK);
        new KatagoModel().AddKatago("(;SZ[19])", [new() { Point = move, Pieces = new([move]) }], multi: false);
        Recorder.SaveRule(Details, 0, chineseRule: true);
        Recorder.SaveChess(Details, StoneColor.SC_BLACK);
        var later = new KatagoModel();
        later.ReadLoadKatago();
        Assert.NotNull(later.GetKatagoByBranch("(;SZ[19])", out _));
    }

    static void Put(params int[] columns) => Array.ForEach(columns, column => Recorder.ConfirmPutStone(row: 9, column));
}
