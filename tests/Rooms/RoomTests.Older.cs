using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Rooms;

/// <summary>What only the older servers and screens ask of a room.</summary>
public sealed partial class RoomTests
{
    [Theory]
    [InlineData(false, 25, 30)]
    [InlineData(true, 0, 25)]
    public void A_packed_turn_names_the_colour_and_its_seconds(bool isCountingDown, int main, int period)
    {
        var room = Play("Baa");
        room.SetNextMove(1 + 4 * 25, 0, isCountingDown);
        Assert.Equal(("Baa B?", new GameTime(main, period, 3)), (Stones(room), room.gameInfo.Time(SC_BLACK)));
    }

    [Fact]
    public void An_older_reconnection_brings_clocks_and_allowances()
    {
        var (room, told) = (Play(), new Game { blackPlayer = Black, whitePlayer = White, retractRemaining = 1 });
        told.setCountdownInfo(new(40, 9, 1), new(5, 10, 2), 0);
        told.setOfflineByUid(White.id, true);

        room.OnReconn([new(StoneAction.ST_SETPIECE, SC_BLACK)], told);
        var game = room.gameInfo;
        game.CountDown(SC_BOTH, TimeUtil.GetTickCount() + 10_000);

        Assert.Equal(("Baa W?", 1, true), (Stones(room), game.retractRemaining, game.isOffline(SC_WHITE)));
        Assert.Equal((new GameTime(30, 9, 1), new GameTime(0, 10, 2)), (game.Time(SC_BLACK), game.Time(SC_WHITE)));
        Assert.Equal((true, false), (game.IsBlackAlert, game.IsWhiteAlert));
    }

    [Fact]
    public void A_tables_broadcast_allows_no_second_pass()
    {
        PlayerDataMgr.Inst.AddPlayerByViewSeat(1, new() { playerPcUid = 7, nickName = "双数p" });
        var room = new LiveRoom();
        room.InitRoom();
        Assert.Equal((SC_WHITE, true, true), (room.gameInfo.GetPlayerColor(7), room.gameInfo.Is23Room(out var isProfessional), isProfessional));

        Assert.False(room.CanSkipRoundLive);
        room.SetPieceRemote(0, 0, SC_BLACK);
        Assert.True(room.CanSkipRoundLive);
        room.onSkipRound(7);
        Assert.False(room.CanSkipRoundLive);
    }

    [Theory]
    [InlineData(SC_WHITE, 1, 2)]
    [InlineData(SC_BLACK, 2, 1)]
    [InlineData(SC_NONE, 4, 0)]
    public void Moves_are_taken_back_until_a_colour_has_the_turn(StoneColor color, int undone, int blackLeft)
    {
        var tree = Play("Baa", "Wbb", "Bcc", "Wdd").GetChessData().setPiece;
        Assert.Equal((undone, blackLeft), (tree.RevertToStone(color), tree.GetMainBranchBlackRoundNum()));
    }

    [Fact]
    public void A_local_room_keeps_its_place_while_the_game_goes_on_and_keeps_what_was_tried()
    {
        var (source, room) = (Play("Baa", "Wbb"), new ChessbookRoom());
        room.fromRoom(source);
        room.GoTORound(2);
        Put(source, "Bcc");
        room.syncFromRoom(source);
        room.PutStoneLocal(4, 4);
        var tried = room.GetTryBranch(out var round);
        room.EndTry();
        Assert.Equal("Baa W?", Stones(room));

        Assert.True(room.InertBranch(round, tried) && room.GetChessData().SwitchToBranch(round, 0));
        Assert.Equal("Baa Wee B?", Stones(room));
        Assert.True(room.GetChessData().setPiece.DeleteCurrBranch());
        room.ForwardLocal(0);
        Assert.Equal("Baa Wbb Bcc W?", Stones(room));
    }

    [Fact]
    public void A_record_written_as_a_problem_keeps_its_marks_and_variations()
    {
        var room = new RefBookRoom();
        room.fromRoom(Play("Baa", "Wbb", "Bcc"));
        var record = room.GetChessData();
        record.SetReferencePoint(7, 7, ReferencePointType.RPT_TRIANGLE, 1);
        record.SetReferencePoint(8, 8, ReferencePointType.RPT_CIRCLE, 3);
        room.AddComment("second", 1);
        room.InertBranch(2, new([new(5, 5, SC_WHITE)]));

        var (read, game) = (new ChessData(), new Game());
        Assert.True(CSGF.SGF2LDChessData(CSGF.ChessToSGF(record, room.gameInfo), read, game));
        var main = read.setPiece.mainBranch;
        Assert.Equal((3, "second", 5), (main.size, main[1]!.comment, main.GetBranch(2, 0)?[0]?.x));
        read.board.SetShowRefPoint(read.setPiece);
        Assert.Equal("77 88", Marks());
        read.board.ResetReferencePoints();
        read.board.SetShowRefPoint(main);
        Assert.Equal("88", Marks());

        string Marks()
        {
            read.board.GetData(out _, out var cells, out _);
            return string.Join(' ', Enumerable.Range(0, 9).Where(i => cells[i, i].referencePointType != 0).Select(i => $"{i}{i}"));
        }
    }

    [Fact]
    public void A_list_of_moves_replaces_the_line_from_its_round_on()
    {
        var record = Play("Baa", "Wbb", "Bcc").GetChessData();
        record.PutSequenceRemote([ChessUtil.GetServerSetPiece(3, 3, SC_WHITE), ChessUtil.GetServerSetPiece(4, 4, SC_BLACK)], SC_BLACK, cutToRound: 2);
        Assert.Equal("Baa Wdd Bee B?", Stones(record));
    }

    [Theory]
    [InlineData(0, 0, false, 1)]
    [InlineData(0, 0, true, 0)]
    [InlineData(4, 4, false, 0)]
    public void A_group_that_was_set_up_without_liberties_can_be_taken_off(int x, int y, bool isKo, int taken)
    {
        var board = new BoardData();
        board.Init(9, 0, new([new(0, 0, SC_WHITE), new(1, 0, SC_BLACK), new(0, 1, SC_BLACK), new(4, 4, SC_WHITE)]), 0, ChessRule.CHINA);
        if (isKo)
            board.SetKo(x, y);

        Assert.Equal(taken, board.TryToTakeSide(x, y, SC_WHITE));
        Assert.Equal(2 - taken, board.GetPieces().Count('2'));
    }
}
