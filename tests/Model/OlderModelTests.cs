/*
 * Exercises komi, clocks, packed words, SGF files, messages, problem collections and the tables of
 * players, mostly by sending values through a conversion and comparing what arrives. Several tests
 * work on shared instances such as GameData.Inst, AppData.Inst and PlayerDataMgr.Inst, so they set
 * the values they later check. TestWorld supplies the folder for files and waits for saves to end.
 * Expected values are often uneven on purpose, so that swapped coordinates or lost bits show.
 */
using System.Text;
using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Model;

/// <summary>What the model can do that no screen asks of it.</summary>
public sealed class OlderModelTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so each has its own world, and
    /// Dispose ends it.
    /// </summary>
    readonly TestWorld client = new();

    public void Dispose() => client.Dispose();

    /// <summary>
    /// Komi is in whole points here, not hundredths. Under CHINA one handicap stone gives 0 and
    /// four give 2; under JAPAN two give 0.
    /// </summary>
    [Theory]
    [InlineData(0, ChessRule.CHINA, 3.75)]
    [InlineData(1, ChessRule.CHINA, 0)]
    [InlineData(4, ChessRule.CHINA, 2)]
    [InlineData(0, ChessRule.JAPAN, 6.5)]
    [InlineData(2, ChessRule.JAPAN, 0)]
    [InlineData(0, ChessRule.CHIZI, 0)]
    public void Komi_follows_rule_and_handicap(float handicap, ChessRule rule, float komi) => Assert.Equal(komi, Game.GetKomi(handicap, rule));

    [Theory]
    [InlineData(50, 99, 50, 30)]
    [InlineData(999, 0, 60, 12)]
    [InlineData(0, 5, 20, 5)]
    public void A_servers_time_is_at_most_what_the_game_began_with(double main, double period, double keptMain, double keptPeriod)
    {
        var data = GameData.Inst;
        // InitGameTime sets the ceilings, 60 and 30, and must come before the later values are
        // synchronised.
        data.InitGameTime(SC_BLACK, 60, 30, 3, 90);
        data.SynGameTime(SC_BLACK, 20, 12, 3, 4);
        // A value above the ceiling is cut, so 999 becomes 60, and a 0 leaves what was there: main
        // time stays at 20 and the period at 12. The number of periods is taken as sent.
        data.SynServerGameTime(SC_BLACK, main, period, 2);
        // The offline time had been set to 4 and returns to the 90 it began with.
        data.OfflineTimeReset();
        Assert.Equal((keptMain, keptPeriod, 2, 90.0), (data.black.JuShi, data.black.DuMiao, data.black.DuMiaoCiShu, data.black.RemainingOfflineTime));
    }

    [Fact]
    public void Packed_fields_keep_to_their_bits()
    {
        var word = 0b1010;
        // Only the bits under the mask change: 1010 keeps its upper 10 and takes 01 from the new
        // value, giving 1001.
        BitUtil.SetBits(ref word, 0b0101, mask: 0b0011);
        Assert.Equal((0b1001, true, false), (word, BitUtil.CheckBits(word, 0b0001, mask: 0b0111), BitUtil.CheckBits(word, 0b0011)));
        // A width of 32 is a special case, because C# shifts an int by the count modulo 32 and a
        // mask built as (1 << 32) - 1 would be 0. MakeSegment cuts -1 to four bits before moving
        // it up, giving 0xF0.
        Assert.Equal((-1, 0xF0), (BitUtil.GetSegment(-1, 0, 32), BitUtil.MakeSegment(-1, 4, 4)));
        // Reading 16 bits where 8 were written shows that -1 did not spill into the bits above.
        Assert.Equal(0xFF, BitUtil.GetSegment64(BitUtil.MakeSegment64(-1, 40, 8), 40, 16));
        // 200 needs eight bits, so a narrower field for the mark would lose its top bit.
        ChessUtil.ParseRefPointEx(ChessUtil.MakeRefPointEx(3, 15, (ReferencePointType)200), out var x, out var y, out var mark);
        Assert.Equal((3, 15, 200), (x, y, (int)mark));
    }

    [Fact]
    public void A_player_of_the_lobby_is_read_from_its_words()
    {
        var player = new Player { username = "qingshan", vip_level = 0x305, lastPerf = "++-+x-", audioType = 101 };
        // The level and the flags come from one word; the low digit of 0x305 is the level, 5.
        Assert.Equal((5, true, true, false), (player.orchid_level, player.is_orchid, player.is_year_orchid, player.is_super_orchid));
        // Three "+" and two "-" are counted, while the "x" adds to none of the three numbers.
        Assert.Equal(("qingshan", new PerfromanceRecord(3, 2, 0), false), (player.getDisplayName, player.GetLastPerfStat(), player.canAudio));

        player.addToBlackNames(7);
        Assert.Equal((true, 10, 7), (player.canInvite, player.roomLocInfo.Length, player.m_vecTmpBlackNames.back));

        AppData.Inst.AddCheckPCUserInfo(new() { promotion_won = 2, match_won = 1, friend_lost = 1 });
        // Results of different kinds of game are pooled: 2 and 1 won against 1 lost is 3 of 4.
        Assert.Equal(0.75, AppData.Inst.CheckUserInfo.nWinRate);

        // Text arrives as UTF-8 bytes that end at the first zero; the 65 behind it is an "A" that
        // must not appear in the name.
        AppData.Inst.AddCheckMobileUserInfo(new() { nickName = [.. "青山"u8, 0, 65], win = 1, lose = 1, relationId = 5 });
        Assert.Equal(("青山", 0.5, 5), (AppData.Inst.CheckUserInfo.platNickName, AppData.Inst.CheckUserInfo.nWinRate, AppData.Inst.CheckUserInfo.iRelationID));
        // Client type 1 gets a picture path made from playerUin and faceId. Types 2 to 5 use the
        // sent address and add a size, 100 for 2 and 4, 96 for 3 and 5.
        string[] pictures = [.. Enumerable.Range(1, 5).Select(client =>
            new PlayerDataVO { clientType = client, playerUin = 7 }.With(new() { headUrl = [.. "url/"u8, 0, 65], faceId = 10001 }).headPicUrl)];
        Assert.EndsWith("7/10001.jpg", pictures[0]);
        Assert.Equal(["url/100", "url/96", "url/100", "url/96"], pictures[1..]);
    }

    [Fact]
    public void A_game_knows_its_people_and_a_new_one_has_three_passes()
    {
        var game = new Game { blackPlayer = new() { id = 1 }, whitePlayer = new() { id = 2 }, managerId = 3, audio2Id = 4, skipRemaining = 0 };
        game.ResetPlayerData(0);

        // Person 3 manages the game but does not play, so there is no opposite to give. The passes
        // go from 0 back to 3 with the reset.
        Assert.Equal((2, null, 3), (game.GetOpposite(1)?.id, game.GetOpposite(3), game.skipRemaining));
        Assert.Equal((true, true, false), (game.isManager(3), game.isAudio(4), game.isAudio(0)));
    }

    [Fact]
    public void A_saved_record_is_read_back_with_its_stones_where_they_were()
    {
        var (chess, read, path) = (new ChessData(), new ChessData(), Path.Combine(client.Folder, "game.sgf"));
        chess.Init(19);
        // Column 2, row 15 changes under a swap of the axes as well as under a flip of the rows,
        // so either mistake would show.
        chess.PutStone(2, 15);

        Assert.True(client.Wait(CSGF.SaveSGF(path, chess, new())) && CSGF.LoadSGF(path, read, new()));
        Assert.Equal(chess.board.GetPieces(), read.board.GetPieces());
        // The folder of this path is the saved game itself, so writing must fail, and the save has
        // to report false instead of throwing.
        Assert.False(client.Wait(CSGF.SaveSGF(Path.Combine(path, "inside a file"), chess, new())));
    }

    [Fact]
    public void A_problem_tree_is_laid_out_a_line_a_row()
    {
        var chess = new ChessData();
        // W[bb] goes on after the bracketed variation without brackets of its own, which makes it
        // a second reply to B[aa].
        CSGF.SGF2LDChessData("(;SZ[9]AB[ii];B[aa](;W[dd];B[ee]);W[bb];B[cc])", chess, new());
        var root = chess.setPiece.mainBranch;

        // Here x is the depth and y the row, counted from 1. The unbracketed bb and cc share row 1
        // with aa, and dd and ee come second although they are written first.
        Assert.Equal([(0, 1), (1, 1), (2, 1), (1, 2), (2, 2)], root.GetAllSetPiece().Select(node => (node.setpiece.x, node.setpiece.y)));
        root.SwitchToBranchEx(root.GetAllSetPiece().Last().path);
        // The last node is therefore ee, and switching to it gives aa, dd, ee with columns 0, 3
        // and 4.
        Assert.Equal([0, 3, 4], root.GetFullBranch().Select(move => move.x));
    }

    [Fact]
    public void Moves_marks_and_comments_go_through_the_older_messages()
    {
        var voice = new SP_RichComment(SP_RICHCOMMENT_T.SP_RICHCOMMENT_VOICEMSG, "", new("file", 4), new(7, "青山 5段", 22, m_TextColor: -3));
        var moves = new proto.SetPieceBranch { start_round = 10, set_piece = { new SetPiece(3, 4, SC_BLACK).toProto(), new SetPiece(5, 6, SC_WHITE).toProto() } };
        var line = new SetPieceBranch();

        // Rounds count from start_round, so mark 11 belongs to the second stone, and round 99,
        // which has no stone, is passed over. A mark packs its column, row and type five bits
        // apart: 1, 2 and 3.
        line.fromProto(new proto.AddRefBranchResponse
        {
            set_piece_branch = moves,
            ref_points = { new() { round = 11, ref_point = { 1 | 2 << 5 | 3 << 10 } }, new() { round = 99 } },
        });
        line[0].fromProto(new proto.Comment { comment = "好棋", rich_comment_ary = { voice.toProto() } });

        Assert.Equal((5, 6, SC_WHITE), (line[1].x, line[1].y, line[1].side));
        Assert.Equal([new ReferencePoint(1, 2, ReferencePointType.RPT_TRIANGLE)], line[1].referencePoints);
        Assert.Equal(("好棋", voice), (line[0].comment, line[0].spRichCommentAry.Single()));
        // A sender with nothing but an id is left out of the message, and a voice message without
        // a length gives no message at all.
        Assert.Null((voice with { m_clsSQUserInfo = new(5) }).toProto()!.sq_user_info);
        Assert.Null((voice with { m_clsVoiceMsgData = new("file") }).toProto());
    }

    [Fact]
    public void A_collection_is_paged_through_and_outlasts_a_missing_file()
    {
        var (engine, path) = (new LADEngine(), Path.Combine(client.Folder, "problems.sgf"));
        // The comment holds square and round brackets of its own, which must end neither the
        // property nor the problem. Encoding.Unicode writes UTF-16 with a byte order mark.
        File.WriteAllText(path, "(;SZ[13]C[[2f5446]看(这里)[-]]AB[aa][bb]TR[aa]EX[cd:要点])\r\n(;SZ[9]AW[cc]AQ[B]SE[w])", Encoding.Unicode);

        // The second call fails, yet the problems already loaded must stay, since the lines below
        // read them.
        Assert.Equal((true, false), (engine.InitEngine(path), engine.InitEngine(path + "x")));
        var lesson = engine.GetCurrentLAD()!;
        Assert.Equal((13, "[2f5446]看(这里)[-]", 2, 1), (lesson.BoardSize, lesson.Comment, lesson.Stones.size, lesson.Marks.size));
        Assert.Equal([(2, 3, "要点")], lesson.ExplainPoints);
        // Stepping back from the first problem gives null and does not move, so the next step
        // reaches the second one.
        Assert.Null(engine.GetPreLAD());
        Assert.True(engine.GetNextLAD() is { Sente: SC_WHITE } question && question.IsCorrect("B") && !lesson.IsCorrect(""));
        Assert.Null(engine.GetNextLAD());
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(6, 2)]
    [InlineData(8, 1)]
    [InlineData(10, 0)]
    public void The_answers_of_the_course_capture_what_they_say(int index, int captured)
    {
        var engine = new LADEngine();
        engine.InitEngineWithQuickBoot();
        // The page supplies board size, stones and side to move, and its answer is two letters,
        // column then row. The expected count is what that move captures; index 10 needs a legal
        // move that takes nothing.
        var (page, board) = (engine.GetLADByIndex(index)!, new BoardData());
        board.Init(page.BoardSize, 0, page.Stones, 0, ChessRule.CHINA);
        board.currStone = page.Sente;

        var result = board.PutStone(page.Answer[0] - 'a', page.Answer[1] - 'a', out var taken);

        Assert.Equal((PutStoneResult.PUTSTONE_SUCCESS, captured), (result, taken));
    }

    [Fact]
    public void The_log_of_a_room_tells_what_was_missed_and_survives_as_text()
    {
        var (log, read) = (new OperateArray(), new OperateArray());
        for (var round = 1; round <= 3; round++)
            log.PutOperate(new(SetOperate.EMOperateType.OT_SETPIECE, round, 1024 + round));
        var text = log.ToJsonString(7, 12);

        // The argument is the last sequence number the caller has: after 1, operations 2 and 3 are
        // missing. A negative number, or one at or past the end, gives nothing.
        Assert.Equal([0, 3, 2, 0, 0], new[] { -1, 0, 1, 3, 4 }.Select(seq => log.GetDifArray(seq).size));
        // Entries are keyed from 0, so round 3 stands under 2, and numbers are written as strings.
        Assert.Contains("""2":{"type":"1","branchround":"3","set_piece":"1027"}""", text);
        Assert.Equal((true, 7, 12, 3), (read.FromJson(text, out var uid, out var room), uid, room, read.localseq));
        Assert.Equal(log, read);
        // A count far beyond the entries present must be refused, and the three operations read
        // before must not remain.
        Assert.False(read.FromJson(text.Replace("\"operatecount\":3", "\"operatecount\":2000000000"), out _, out _));
        Assert.Empty(read);
    }

    [Fact]
    public void A_conversion_takes_only_its_share_of_a_player()
    {
        var entry = new PlayerEntry { id = 5, nickname = "青山", gender = 1, rankingPoint = 9, online_notice = 1 };
        var row = new PlayerEntry { rankingPoint = 2 };

        // Equality of the whole object also proves what was left behind: the ranking point does
        // not cross over, and the form with an explicit id drops the gender too.
        Assert.Equal(new PlayerInfo { id = 5, nickname = "青山", gender = 1 }, PlayerInfo.fromPlayerEntry(entry));
        Assert.Equal(new PlayerInfo { id = 7, nickname = "青山" }, PlayerInfo.fromPlayerInfo(7, entry));
        // The row keeps its own rankingPoint of 2 in both cases; bAll decides only whether
        // online_notice comes across.
        Assert.Equal(entry with { rankingPoint = 2, online_notice = 0 }, row.fromPlayerEntry(entry, bAll: false));
        Assert.Equal(entry with { rankingPoint = 2 }, row.fromPlayerEntry(entry, bAll: true));
    }

    [Fact]
    public void A_table_finds_its_players_and_never_loses_the_user()
    {
        var table = PlayerDataMgr.Inst;
        table.AddPlayerByViewSeat(0, new() { playerId = 10, seatId = 1 });
        table.AddPlayerByViewSeat(1, new() { playerId = 11, seatId = 0, playerUin = 1234 });
        // The guest in view seat 1 gets a name made from playerUin, "V1234".
        table.SetGuestInfo(1);
        table.SetPlayerBexaBeanNumByPlayerId(11, 50);
        table.SetSelfInfo('F', [.. "青😀%s"u8, 0, 65], [.. "url"u8, 0, 65]);

        Assert.True(table.GetPlayerByPlayeId(11) is { nickName: "V1234", bexaBeanNum: 50 });
        // An unknown seat also gives view seat 0, the user's own, so only IsSelf tells seat 5 from
        // the user's seat 1.
        Assert.Equal((1, 0, true, false), (table.GetPlayerViewSeatIdBySeatId(0), table.GetPlayerViewSeatIdBySeatId(5), table.IsSelf(1), table.IsSelf(5)));
        // The user sits in view seat 0 and survives removal, while player 11 really goes, which
        // leaves -1 as the opponent.
        table.RemovePlayerByPlayerId(10);
        table.RemovePlayerByPlayerId(11);
        Assert.True(table.GetPlayerByPlayeId(10) is { nickName: "青 % ", headPicUrl: "url", gender: 2 });
        Assert.Equal(-1, table.GetOppoentPlayerId);
        // The four bytes of the emoji shrink to a single space, and zeros follow.
        Assert.Equal("a \0\0\0"u8.ToArray(), StringHelper.FliterInvalidString([.. "a😀"u8, 0]));
        Assert.Equal((3906, 0), (PlayerLoginDataMgr.GetIntVersion("3.9.06"), PlayerLoginDataMgr.GetIntVersion("3.9b")));
    }
}
