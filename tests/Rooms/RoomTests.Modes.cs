using static Mochuan.Rules.Model.PutStoneResult;
using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Rooms;

/// <summary>Pending stones, turns, replays and commentaries.</summary>
public sealed partial class RoomTests
{
    [Theory]
    [InlineData("Bab", "Bba Bab Wii W?", 4)]
    [InlineData("Bee", "Waa Bba Bee Wii W?", 4)] // the server saw it otherwise
    [InlineData("pass", "Waa Bba Wii W?", 3)]
    public void The_own_stone_is_on_the_board_until_the_server_speaks(string answer, string position, int moves)
    {
        var room = Play("Waa", "Bba", "Wii");
        Assert.Equal(PUTSTONE_OCCUPIED, room.PutStoneLocal(0, 0));
        Assert.Equal(PUTSTONE_SUCCESS, room.ClickChessboard(0, 1, Black.id));
        Assert.Equal(PUTSTONE_INVALID, room.PutStoneLocal(5, 5));
        Assert.Equal(("Bba Bab Wii W?", 3, false), State());

        if (answer == "pass")
            room.onSkipRound(Black.id);
        else
            Put(room, answer);
        Assert.Equal((position, moves, true), State());
        Assert.Equal(PUTSTONE_SUCCESS, room.ClickChessboard(5, 5, White.id));

        (string, int, bool) State() => (Stones(room), room.GetChessData().setPiece.mainBranch.size, room.TimerActive);
    }

    [Fact]
    public void Only_the_side_to_move_loses_time_and_nobody_while_a_player_is_away()
    {
        var room = Play();
        room.SetPieceRemote(ChessUtil.GetServerSetPiece(0, 0, SC_BLACK), new GameTime(0, 12, 2));
        Wait(10);
        room.CountDown();
        room.OnOffline(White.id);
        Assert.Equal((false, true), (room.TimerActive, room.gameInfo.isOffline(SC_WHITE)));
        Wait(20);
        room.OnOnline(White.id);
        Wait(5);
        room.CountDown();
        Assert.Equal((new GameTime(0, 12, 2), new GameTime(45, 30, 3)), (room.gameInfo.Time(SC_BLACK), room.gameInfo.Time(SC_WHITE)));
        Put(room, "Wbb");
        Assert.Equal(new GameTime(0, 30, 2), room.gameInfo.Time(SC_BLACK));

        void Wait(int seconds) => world.World.Step(seconds * 40);
    }

    [Fact]
    public void A_reconnection_plays_passes_and_take_backs_again()
    {
        var room = Play();
        room.OnReconn(
        [
            new(StoneAction.ST_SETPIECE, SC_BLACK, 0, 0), new(StoneAction.ST_SETPIECE, SC_WHITE, 1, 1),
            new(StoneAction.ST_SETPIECE, SC_BLACK, 2, 2), new(StoneAction.ST_RETRACT, SC_WHITE), new(StoneAction.ST_SKIPROUND, SC_WHITE),
        ]);
        Assert.Equal(("Baa B?", White.id), (Stones(room), room.skippedBy));
    }

    [Fact]
    public void A_replay_leaves_the_game_as_it_was_played()
    {
        var room = Play("Baa", "Wba", "Bcc");
        Events["black replays"](room);
        room.GotoRoundRemote(2);
        Assert.Equal(PUTSTONE_SUCCESS, room.ClickChessboard(4, 4, Black.id));
        Assert.Equal(("Baa Wee B?", "Baa Wba Bcc W?"), (Stones(room), Stones(room.GetChessDataRemote(fromSource: true))));
        room.EndExplainTryRemote();
        Assert.Equal("Baa W?", Stones(room));
        room.EndReplayRemote(White.id);
        Assert.True(room.isReplaying);
        room.EndReplayRemote(Black.id);
        Assert.Equal(("Baa Wba Bcc W?", RoomStatus.RS_END), (Stones(room), room.Status));
    }

    [Fact]
    public void The_report_of_ones_own_stone_adds_nothing()
    {
        UserInfoData.Inst.Self.uid = (uint)Black.id;
        var room = Play("Baa", "Wba");
        Events["black replays"](room);
        room.SetInputRefPointLocal(BoardOpTypes.BOT_ALL_BLACK);
        room.ClickChessboard(4, 4, Black.id);
        room.BackwardLocal(1);
        Put(room, "Bee");
        Assert.Equal((3, "Baa Wba B?"), (room.GetChessData().setPiece.mainBranch.size, Stones(room)));
        Put(room, "Bff");
        Assert.Equal(4, room.GetChessData().setPiece.mainBranch.size);

        var live = new LiveRoom();
        live.BeginGame(7, new() { explainer = Black });
        live.PutStoneLocal(0, 0);
        live.PutStoneLocal(1, 1);
        live.SetPieceRemote(ChessUtil.GetServerSetPiece(0, 0, SC_BLACK), new GameTime(9, 0, 0));
        Assert.Equal("Baa Wbb B?", Stones(live));
    }

    [Theory]
    [InlineData(BoardOpTypes.BOT_TRY, "Baa Wee Bff W?", 2)]
    [InlineData(BoardOpTypes.BOT_BLACK_FIRST, "Baa Bee Wff B?", 2)]
    [InlineData(BoardOpTypes.BOT_ALL_WHITE, "Baa Wee Wff W?", 2)]
    [InlineData(BoardOpTypes.BOT_RP_CIRCLE, "Baa W?", 0)]
    public void The_mode_says_which_stones_a_study_takes(BoardOpTypes mode, string position, int moves)
    {
        var source = Play("Baa", "Wba");
        source.BackwardLocal(1);
        var room = new TryRefBookRoom();
        room.CreateNewBranchV2(source);
        room.SetInputRefPointLocal(mode);
        room.PutStoneLocal(4, 4);
        room.PutStoneLocal(5, 5);
        Assert.Equal((position, moves, 2), (Stones(room), room.GetResearchBranch(out var start)?.size ?? 0, start));
        Assert.Equal(2, room.GetChessData().setPiece.mainBranch.size);
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 1, 0)]
    [InlineData(3, 1, 1)]
    [InlineData(4, 1, 2)]
    [InlineData(5, 2, 2)]
    [InlineData(6, 3, 2)]
    [InlineData(7, 3, 3)]
    public void Marks_are_steps_of_their_own(int step, int moves, int marks)
    {
        var record = Play("Baa", "Wba", "Bcc").GetChessData();
        Assert.Equal([true, true, false, true], new[] { (x: 4, round: 1), (x: 5, round: 1), (x: 5, round: 1), (x: 6, round: 3) }
            .Select(mark => record.SetReferencePoint(mark.x, 8, ReferencePointType.RPT_CIRCLE, mark.round)).ToList());
        Assert.Equal((true, false), (record.TryGotoRound(step), record.TryGotoRound(8)));
        record.board.GetData(out _, out var cells, out _);
        Assert.Equal((moves, marks), (record.board.DisPlayRound, cells.Cast<BoardCell>().Count(cell => cell.referencePointType != 0)));

        // A new mark takes the place of those that are still to come.
        Assert.Equal(moves > 0, record.SetReferencePoint(0, 5, ReferencePointType.RPT_X, round: -1));
        Assert.Equal(moves > 0 ? marks + 1 : 0, record.setPiece.GetSetPieceSequence().Sum(move => move.referencePoints.size));
    }

    [Fact]
    public void A_viewer_follows_the_commentator_and_comes_back()
    {
        var live = new LiveRoom();
        live.BeginGame(7, new());
        foreach (var i in (int[])[0, 1, 2])
            live.SetPieceRemote(i, i, i == 1 ? SC_WHITE : SC_BLACK);
        Assert.False(live.Viewer_RVModeDoWatchChessOpenEvent());
        live.IsRVModeOpened = true;
        live.Viewer_RVModeDoNotExplainGotoRoundEvent(3);
        Assert.Equal("Baa Wbb Bcc W?", Stones(live));
        live.Viewer_RVModeDoWatchChessOpenEvent();
        Assert.Equal("Baa Wbb B?", Stones(live));

        live.Viewer_RVModeBeginExplainTryRemote(3);
        live.Viewer_HandleOperatorExplainSetPieceResponse(4, 4, SC_WHITE, cutToRound: 2);
        Assert.Equal(("Baa Wee B?", 2), (Stones(live.GetRVModeChessData), live.GetBoardOpStatus().startRound));
        live.GetBoardOpStatus().opType = BoardOpTypes.BOT_TRY;
        live.BackwardLocal(0);
        Assert.Equal("Baa W?", Stones(live));
        live.Viewer_RVModeDoWatchChessCloseEvent();
        Assert.Equal(("Baa Wbb Bcc W?", false), (Stones(live), live.GetBoardOpStatus().isExplicitTrying));
    }
}
