using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Rooms;

public sealed partial class RoomTests : IDisposable
{
    static readonly PlayerInfo Black = new() { id = 1 }, White = new() { id = 2 };

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    static PlayRoom Play(params string[] moves)
    {
        var room = new PlayRoom();
        room.BeginGame(Black, White, new() { boardSize = 9, allowRetractCount = 3, allowDrawCount = 1, totalTime = 60, countdownTime = 30, countdownCount = 3 });
        foreach (var move in moves)
            Put(room, move);
        return room;
    }

    static void Put(PlayRoom room, string move, int cutToRound = 0) => room.SetPieceRemote(
        ChessUtil.GetServerSetPiece(move[1] - 'a', move[2] - 'a', move[0] == 'B' ? SC_BLACK : SC_WHITE), cutToRound: cutToRound);

    static string Stones(Room room) => Stones(room.GetChessData());

    static string Stones(ChessData record)
    {
        record.board.GetData(out var size, out var cells, out var toMove);
        var stones = from y in Enumerable.Range(0, size)
                     from x in Enumerable.Range(0, size)
                     where cells[y, x].stone != SC_NONE
                     select $"{(cells[y, x].stone == SC_BLACK ? 'B' : 'W')}{(char)('a' + x)}{(char)('a' + y)}";
        return $"{string.Join(' ', stones)} {(toMove == SC_BLACK ? "B?" : "W?")}";
    }

    [Fact]
    public void Take_backs_give_the_turn_to_the_same_player()
    {
        var room = Play("Baa", "Wba", "Bca", "Wda");
        room.OnRetractConfirm(2);
        Assert.Equal("Baa Wba B?", Stones(room));
        room.onSkipRound(Black.id);
        room.onSkipRound(Black.id);
        Assert.Equal("Baa Wba W?", Stones(room));
        room.OnRetractConfirm(2);
        Assert.Equal("Baa W?", Stones(room));
        room.OnRetractConfirm(1);
        Assert.Equal(" B?", Stones(room));
    }

    [Fact]
    public void A_server_move_can_replace_older_ones()
    {
        // The stone at ba has been taken in the moves that go: it must stand there again.
        var room = Play("Baa", "Wba", "Bca", "Wii", "Bbb");
        Assert.Equal("Baa Bca Bbb Wii W?", Stones(room));
        Put(room, "Bcc", cutToRound: 3);
        Assert.Equal("Baa Wba Bcc W?", Stones(room));
    }

    [Fact]
    public void An_older_position_stays_in_view_when_moves_arrive()
    {
        var room = Play("Baa", "Wba", "Bcc");
        room.GetChessData().Backward(2);
        Put(room, "Wdd");
        Assert.Equal("Baa W?", Stones(room));
        room.GetChessData().Forward(0);
        Assert.Equal("Baa Wba Bcc Wdd B?", Stones(room));
    }

    [Fact]
    public void Tried_moves_leave_the_record_as_it_was()
    {
        var record = Play("Baa", "Wba", "Bca", "Wda").GetChessData();
        var room = new ChessbookRoom();
        room.SetChessbookData(new(), record);
        room.GetChessData().Backward(2);
        Assert.Equal(PutStoneResult.PUTSTONE_OCCUPIED, room.PutStoneLocal(0, 0));
        Assert.False(room.GetBoardOpStatus().isTrying);

        room.PutStoneLocal(4, 4);
        room.PutStoneLocal(5, 5);
        Assert.Equal("Baa Wba Bee Wff B?", Stones(room));
        Assert.Equal((true, 3), (room.GetBoardOpStatus().isTrying, room.GetBoardOpStatus().startRound));
        room.EndTry();
        Assert.Equal("Baa Wba B?", Stones(room));
        room.GetChessData().Forward(0);
        Assert.Equal("Baa Wba Bca Wda B?", Stones(room));
    }

    [Fact]
    public void A_refused_move_costs_none_of_the_moves_after_it()
    {
        // Where white is to move the corner is suicide; black, who is to move at the end, could fill it.
        var source = Play("Bba", "Wee", "Bab", "Wff");
        var (book, study) = (new ChessbookRoom(), new RefBookRoom());
        book.SetChessbookData(new(), source.GetChessData());
        study.OpenOldBranchV2(source, 1, source.GetChessData().setPiece.mainBranch);
        foreach (var (room, put) in new (Room, Func<int, int, PutStoneResult>)[] { (book, book.PutStoneLocal), (study, study.PutStoneLocal) })
        {
            room.BackwardLocal(1);
            Assert.Equal(PutStoneResult.PUTSTONE_INVALID, put(0, 0));
            Assert.Equal("Bba Bab Wee W?", Stones(room));
            room.ForwardLocal(0);
            Assert.Equal(Stones(source), Stones(room));
        }
    }

    [Fact]
    public void A_broadcast_brings_comments_and_variations_and_takes_them_away()
    {
        var live = new LiveRoom();
        live.BeginGame(7, new() { blackPlayer = Black, whitePlayer = White });
        live.SetPieceRemote(0, 0, SC_BLACK);
        live.SetPieceRemote(1, 1, SC_WHITE);
        live.ExchangeBlackWhiteWithUid(White.id, Black.id);
        live.ExchangeBlackWhiteWithUid(White.id, Black.id);
        Assert.Equal(SC_BLACK, live.gameInfo.GetPlayerColor(White.id));

        var chess = live.GetChessData();
        chess.AddCommentEx("one", null, SetPieceType.SPT_NORMAL, 1);
        chess.AddCommentEx("two", null, SetPieceType.SPT_NORMAL, 1);
        Assert.Equal((true, "one\ntwo\n"), (chess.GetComment(out var comment, out _, out _, 1), comment));
        Assert.False(chess.AddCommentEx("not played yet", null, SetPieceType.SPT_NORMAL, 3));

        var study = new RefBookRoom();
        Assert.True(chess.AddBranch(3, new([new(2, 2, SC_BLACK)]) { currStone = SC_WHITE }));
        Assert.True(study.OpenOldBranch(live, 3, 0));
        live.OnRetractConfirm();
        Assert.False(study.OpenOldBranch(live, 3, 0));
        Assert.Equal(("Baa W?", "Baa Wbb Bcc W?"), (Stones(live), Stones(study)));
    }

    [Fact]
    public void The_study_room_plays_on_from_what_another_room_shows()
    {
        var source = Play("Baa", "Wba", "Bca");
        source.GetChessData().Backward(1);
        var room = new RefBookRoom();
        room.CreateNewBranch(source);
        room.PutStoneLocal(4, 4);
        Assert.Equal("Baa Wba Bee W?", Stones(room));
        room.GetChessData().Backward(9);
        Assert.Equal("Baa Wba B?", Stones(room));

        Assert.True(room.OpenOldBranchV2(source, 2, new([new(7, 7, SC_WHITE)]) { currStone = SC_BLACK }));
        Assert.Equal("Baa Whh B?", Stones(room));
        Assert.False(room.OpenOldBranchV2(source, 5, new()));
    }

    [Fact]
    public void A_variation_from_the_chat_is_played_on_with_its_marks()
    {
        const int triangle = 5;
        var shared = new SetPieceBranch();
        shared.fromProto(new proto.SetPieceBranch
        {
            set_piece = { Packed(4, 4, (int)SC_WHITE), Packed(5, 5, (int)SC_BLACK), Packed(6, 0, triangle) },
            next_stone = (int)SC_WHITE,
        });
        var room = new RefBookRoom();
        Assert.True(room.OpenOldBranchV2(Play("Baa", "Wba"), 2, shared));
        Assert.Equal("Baa Wee Bff W?", Stones(room));
        room.GetChessData().board.GetData(out _, out var cells, out _);
        Assert.Equal(ReferencePointType.RPT_TRIANGLE, cells[0, 6].referencePointType);

        // A player with several moves in a row tries another second one.
        room.GetChessData().Backward(1);
        room.GetBoardOpStatus().currStone = SC_WHITE;
        Assert.Equal(PutStoneResult.PUTSTONE_SUCCESS, room.PutStoneLocal(7, 7));
        Assert.Equal("Baa Wee Whh B?", Stones(room));

        static int Packed(int x, int y, int kind) => x | y << 5 | kind << 10;
    }

    [Fact]
    public void The_capture_game_starts_from_the_centre()
    {
        var room = new PlayRoom();
        room.BeginGame(Black, White, new() { boardSize = 9, chessRule = ChessRule.CHIZI });
        Put(room, "Waa");
        Assert.Equal("Waa Wdd Bed Bde Wee B?", Stones(room));
        room.GetChessData().Backward(1);
        Assert.Equal("Wdd Bed Bde Wee W?", Stones(room));
    }

    [Fact]
    public void Clocks_run_only_while_both_players_are_there()
    {
        var game = new GameData();
        game.SetPlayerUid(1, 2);
        game.InitGameTime(SC_BLACK, 0.04, 30, 3, 90);
        game.InitGameTime(SC_WHITE, 60, 30, 3, 90);
        game.FixUpdateGameTimeTimer(SC_BLACK, 0);
        game.SetGameState(RoomGameStatus.RGS_PLAY);
        for (var i = 0; i < 3; i++)
            game.FixUpdateGameTimeTimer(SC_BLACK, 0.025);
        Assert.Equal((0, 29.975, 3), (game.black.JuShi, game.black.DuMiao, game.black.DuMiaoCiShu));

        Assert.Equal(SC_WHITE, game.SetOffLinePlayerUid(2));
        game.FixUpdateGameTimeTimer(SC_BLACK, 100);
        Assert.Equal((29.975, 0), (game.black.DuMiao, game.white.RemainingOfflineTime));
        game.SetGameState(RoomGameStatus.RGS_END);
        game.FixUpdateGameTimeTimer(SC_WHITE, 1);
        Assert.Equal(60, game.white.JuShi);
    }
}
