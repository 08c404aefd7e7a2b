using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Model;

public sealed class RecordTests : IDisposable
{
    const string Mark = CSGF.ProductMark;

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    public static TheoryData<string> Games =>
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Fixtures/Records"), "*.sgf").Select(path => Path.GetFileName(path)!)];

    /// <summary>The bare moves of real games; GNU Go reaches the same final positions and captures.</summary>
    [Theory]
    [MemberData(nameof(Games))]
    public void Whole_games_end_in_their_known_position(string game)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "Fixtures/Records", game);
        var known = File.ReadAllText(Path.ChangeExtension(path, ".txt")).TrimEnd();
        var chess = new ChessData();
        Assert.True(CSGF.LoadSGF(path, chess, new()));
        Assert.Equal(known, End());

        chess.Backward(0);
        for (var move = 0; !chess.IsLastRound; move++)
        {
            Assert.Equal(move, chess.board.DisPlayRound);
            chess.Forward(1);
        }
        Assert.Equal(known, End());

        string End() => $"{Diagram.Text(chess.board)}\n{chess.board.blackTaken} {chess.board.whiteTaken}";
    }

    [Theory]
    [InlineData(2, 9, -1, true, 4)]
    [InlineData(2, 4, 2, true, 4)]
    [InlineData(2, 4, 3, true, 2)]
    [InlineData(4, 2, 3, true, 2)]
    [InlineData(2, 0, 3, true, 4)]
    [InlineData(4, 4, 1, false, 4)]
    public void A_view_goes_on_only_from_the_round_that_the_server_reports(int from, int to, int remote, bool moved, int shown)
    {
        var chess = Read(Mark + "(;SZ[9];B[aa];W[bb];B[cc])").chess;
        chess.GotoRound(from);
        Assert.Equal((moved, shown), (chess.setPiece.GotoRound(to, remote), chess.setPiece.viewRound));
    }

    static (ChessData chess, Game game) Read(string text)
    {
        var (chess, game) = (new ChessData(), new Game());
        Assert.True(CSGF.SGF2ChessData(text, chess, game));
        return (chess, game);
    }

    /// <summary>The main line, then "round: variation" for each variation, with comments in brackets.</summary>
    static string Lines(ChessData chess)
    {
        var tree = chess.setPiece;
        var lines = new List<string> { Line(tree.mainBranch) };
        for (var round = 1; round <= tree.mainBranch.size + 1; round++)
            for (var i = 0; i < tree.GetBranchNum(round, 1); i++)
                lines.Add($"{round}: {Line(tree.GetBranch(round, i, 1)!)}");
        return string.Join(" | ", lines);

        static string Line(SetPieceBranch line) => string.Join(' ', line.Select(piece =>
            $"{(piece.side == SC_BLACK ? 'B' : 'W')}{(char)('a' + piece.x)}{(char)('a' + piece.y)}{(piece.comment == "" ? "" : $"[{piece.comment}]")}"));
    }

    [Theory]
    [InlineData("(;SZ[19];B[dd];W[pq])", "Bdd Wpq")]
    [InlineData("(;SZ[19];B[aa](;W[bb];B[cc])(;W[dd]))", "Baa Wbb Bcc | 2: Wdd")]
    [InlineData("(;SZ[9];B[aa](;W[bb](;B[cc])(;B[dd];W[ee]))(;W[ff](;B[gg])(;B[hh])))", "Baa Wbb Bcc | 2: Wff Bgg | 2: Wff Bhh | 3: Bdd Wee")]
    [InlineData("(;SZ[19];B[aa]C[see [1] (or [2])];W[bb]C[half [ open];B[cc]C[])", "Baa[see [1] (or [2])] Wbb[half [ open] Bcc")]
    [InlineData("(;SZ[19];B[aa]C[kept]C[];W[];B[bb];W[tt];B[cc]", "Baa[kept] Bbb Bcc")]
    [InlineData("(;SZ[9];B[aa];W[zz];B[jj];W[ii]C[cut o", "Baa Wii[cut o]")]
    [InlineData(@"(;SZ[9];B[aa]C[a[1\]; b\\];W[bb]C[^o^\];B[cc])", @"Baa[a[1]; b\] Wbb[^o^\] Bcc")]
    [InlineData(@"(;SZ[9];B[aa]C[\(^o^)/ a\b \\c])", @"Baa[\(^o^)/ a\b \\c]")]
    [InlineData("(;SZ[9];B[aa]C[good];W[]C[passes];B[bb])", "Baa[good\npasses] Bbb")]
    [InlineData("(;SZ[9]B[aa];W[jj];W[bb])", "Baa Wbb")]
    public void A_record_is_read_as_players_write_it(string text, string lines) => Assert.Equal(lines, Lines(Read(Mark + text).chess));

    [Fact]
    public void Points_have_their_row_first_without_the_product_mark()
    {
        Assert.Equal("Bcd", Lines(Read($"(;{Mark}SZ[19];B[cd])").chess));
        Assert.Equal("Bdc", Lines(Read("(;SZ[19];B[cd])").chess));
    }

    [Theory]
    [InlineData("KM[6.5]", 650, 0)]
    [InlineData("KM[650]", 650, 0)]
    [InlineData("KM[0]", 650, 0)]
    [InlineData("KM[0]HA[2]", 0, 2)]
    [InlineData("KM[75]", 0, 0)]
    [InlineData("KM[0]RL[2]", 0, 0)]
    [InlineData("KM[many]HA[x]SZ[]TM[30:00(5x1:00)]", 650, 0)]
    public void Komi_and_handicap_come_from_the_header(string header, int komi, int handicap)
    {
        var (chess, game) = Read($"(;{header};B[aa])");
        Assert.Equal((komi, handicap, 19), (game.rule.komi, game.rule.handicap, chess.board.size));
    }

    [Theory]
    [InlineData("B+R", SC_BLACK, Game.Resigned)]
    [InlineData("W+ 3.5", SC_WHITE, 350)]
    [InlineData("draw", SC_NONE, 0)]
    [InlineData("", SC_INVALID, 0)]
    public void The_result_is_read_with_its_points(string text, StoneColor winner, int points)
    {
        var game = Read($"(;RE[{text}];B[aa])").game;
        Assert.Equal((winner, points), (game.winner, game.wonPoints));
    }

    [Theory]
    [InlineData("HA[2]AB[cc][gg]AW[zz];W[ee]", 3)]
    [InlineData("HA[2]AB[cc];W[ee]", 4)]
    [InlineData(";W[ee];AB[cc]AW[aa]", 3)]
    public void Set_up_stones_join_the_handicap_unless_they_list_it_whole(string record, int stones)
    {
        var board = Read($"(;{Mark}SZ[9]{record})").chess.board;
        board.GetData(out _, out var cells, out var toMove);
        Assert.Equal(stones, cells.Cast<BoardCell>().Count(cell => cell.stone != SC_NONE));
        Assert.Equal((SC_BLACK, SC_WHITE, SC_BLACK), (cells[2, 2].stone, cells[4, 4].stone, toMove));
    }

    [Theory]
    [InlineData("")]
    [InlineData("hello [world]")]
    [InlineData("one; two")]
    [InlineData("(\0;\0B\0[\0a\0a\0]\0)\0")]
    [InlineData("(;SZ[37];B[aa])")]
    public void What_is_no_record_is_refused(string text) => Assert.False(CSGF.SGF2ChessData(text, new(), new()));

    [Fact]
    public void Variations_made_to_fill_the_memory_are_cut_off()
    {
        string many = string.Concat(Enumerable.Repeat(";B[aa]", 20_000)), forks = string.Concat(Enumerable.Repeat("(;W[bb])", 20_000));
        var tree = Read($"(;SZ[9](;B[cc])({many}{forks}))").chess.setPiece;
        Assert.InRange(tree.GetBranchNum(1, 1), 1, 100);
    }

    [Fact]
    public void Files_are_read_in_their_own_encoding()
    {
        var path = Path.GetTempFileName();
        var game = new Game();
        foreach (var name in new byte[][] { [0xBA, 0xDA], [0xE9, 0xBB, 0x91] })
        {
            File.WriteAllBytes(path, [.. "(;PB["u8, .. name, .. "];B[aa])"u8]);
            Assert.True(CSGF.LoadSGF(path, new(), game));
            Assert.Equal("黑", game.blackPlayer.nickname);
        }
        File.WriteAllText(path, "(;PB[白];B[aa])", System.Text.Encoding.Unicode);
        Assert.True(CSGF.LoadSGF(path, new(), game));
        Assert.Equal("白", game.blackPlayer.nickname);
        File.Delete(path);
        Assert.All([path, "", Path.GetTempPath()], missing => Assert.False(CSGF.LoadSGF(missing, new(), game)));
    }

    [Fact]
    public void A_variation_is_written_with_the_moves_that_lead_to_it()
    {
        var (chess, game) = Read(Mark + "(;SZ[9];B[aa](;W[bb];B[cc])(;W[dd];B[ee]))");
        chess.SwitchToBranch(2, 0);
        Assert.EndsWith("TT[0];B[aa];W[dd];B[ee])", CSGF.ChessData2SGF_UTF8(chess, game, needStopPiece: false));
    }

    [Fact]
    public void A_record_comes_back_as_it_was_written()
    {
        var text = Mark + "(;SZ[13];B[aa]C[one](;W[bb];B[cc];B[dd])(;W[ee];B[ff]))";
        var (chess, game) = Read(text);
        game.blackPlayer = new() { nickname = "a(b)[c]", grade = 108 };
        game.whitePlayer = new() { nickname = "白", grade = 17 };
        game.SetResult(SC_WHITE, 650);
        var written = CSGF.ChessData2SGF_UTF8(chess, game, needStopPiece: true);

        Assert.Contains("PB[abc]PW[白]BR[九段]WR[1级]KM[650]", written);
        Assert.Contains("RE[W+6.5]", written);
        Assert.Contains(";B[cc];W[];B[dd])", written);
        var (again, read) = Read(Mark + written);
        Assert.Equal(Lines(chess), Lines(again));
        Assert.Equal((108, 17, 650), (read.blackPlayer.grade, read.whitePlayer.grade, read.wonPoints));
    }

    [Theory]
    [InlineData(";B[aa]", "")]
    [InlineData(";W[aa]", ";B[tt]")]
    [InlineData("AB[cc][dd]AW[ee];B[aa]", ";B[cc];W[tt];B[dd];W[ee]")]
    [InlineData("AB[cc]AW[ee];W[aa]", ";B[tt];W[ee];B[cc]")]
    public void The_AI_gets_set_up_stones_as_moves_by_turns(string record, string moves)
    {
        var (chess, game) = Read($"(;{Mark}SZ[19]{record})");
        var text = CSGF.ChessData2SGF_UTF8_Orlen(chess, game, needStopPiece: false);
        Assert.Equal(moves, text[(text.IndexOf("TT[", StringComparison.Ordinal) + 5)..text.LastIndexOf(';')]);
    }

    [Fact]
    public void The_library_adds_texts_and_voices_to_moves()
    {
        var chess = Read("(;SZ[19];B[aa];W[bb])").chess;
        Assert.True(chess.ParseMainBranchRichCommentFromJsonUTF8("""
            {"allcomment":[
              {"round":"2","richcomment":[
                {"type":1,"comment":"好","user":{"id":5,"namegradetxt":"甲 九段"}},
                {"type":1,"comment":""},
                {"type":2,"voice":{"id":"f1","time":3}}]},
              {"round":9,"richcomment":[{"type":1,"comment":"nowhere"}]}]}
            """));
        Assert.True(chess.GetComment(out _, out _, out var comments, round: -1));
        Assert.Equal(["好", "f1"], comments.Select(comment => comment.m_wstrComment + comment.m_clsVoiceMsgData.m_wstrFileID));
        Assert.Equal([true, false], comments.Select(comment => comment.m_clsSQUserInfo.IsValid));
        Assert.False(chess.ParseMainBranchRichCommentFromJsonUTF8("""{"allcomment":[]}"""));
    }
}
