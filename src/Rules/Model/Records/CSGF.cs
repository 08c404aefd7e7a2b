namespace Mochuan.Rules.Model;

/// <summary>Reads and writes game records and problems in the service's dialect of SGF.</summary>
public static partial class CSGF
{
    /// <summary>Texts with this mark give a point's column first, all others its row.</summary>
    public const string ProductMark = "AP[qivwq]";

    /// <summary>More than the variations of any commentary have; a text made to hold more is read no further.</summary>
    const int MostVariationMoves = 200_000;

    public static bool LoadSGF(string path, ChessData chess, Game game, bool isProblem = false) =>
        ReadFile(path) is { } text && (isProblem ? SGF2LDChessData(text, chess, game) : SGF2ChessData(text, chess, game));

    /// <summary>Reads a record file in UTF-8, in the encoding of its byte-order mark or, as many old ones are, in GB18030. Null when that fails.</summary>
    public static string? ReadFile(string path)
    {
        try
        {
            var bytes = File.ReadAllBytes(path);
            var encoding = System.Text.Unicode.Utf8.IsValid(bytes) ? Encoding.UTF8 : CodePagesEncodingProvider.Instance.GetEncoding("GB18030")!;
            using var reader = new StreamReader(new MemoryStream(bytes), encoding, detectEncodingFromByteOrderMarks: true);
            return reader.ReadToEnd();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"LoadSGF {path}: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Reads a game record: header, set-up stones, main line with comments, and variations with their marks. Variations
    /// of variations become variations of the main line. The last move is shown. False for a text that is no record.
    /// </summary>
    public static bool SGF2ChessData(string text, ChessData chess, Game game)
    {
        var top = SgfNode.Parse(text);
        if (!ReadHeader(top, game))
            return false;
        var reader = new LineReader(game.rule.boardSize, columnFirst: text.Contains(ProductMark, StringComparison.Ordinal));
        // The move tree has no place for stones that are set up later: they stand from the start.
        foreach (var node in top.next[0].AllNodes().Prepend(top))
            reader.AddStones(node, game.rule.initPieces);
        chess.Init(game.rule);

        var tree = chess.setPiece;
        var variations = new Queue<(SgfNode start, int round, SetPieceBranch parent, int shared)>();
        ReadLine(top.next[0], tree.mainBranch, round: null);
        var left = MostVariationMoves;
        while (left > 0 && variations.TryDequeue(out var variation))
        {
            var line = new SetPieceBranch(variation.parent.Take(variation.shared));
            ReadLine(variation.start, line, variation.round);
            if (line.size > variation.shared)
                tree.AddBranch(variation.round, line, switchTo: false);
            left -= line.size;
        }
        tree.SwitchToBranch(0, 0, 0);
        chess.board.Regenerate(tree);
        return true;

        void ReadLine(SgfNode node, SetPieceBranch line, int? round)
        {
            for (var next = node; next is not null; next = next.next.FirstOrDefault())
            {
                var movesBefore = line.size;
                reader.AddMove(next, line);
                // A pass is not kept as a move, so its comment joins that of the move before.
                AddComment(next, line.back, round is null ? null : line, append: line.size == movesBefore);
                if (round is not null)
                    reader.AddMarks(next, line.back);
                foreach (var other in next.next.Skip(1))
                    variations.Enqueue((other, round ?? line.size + 1, line, round is null ? 0 : line.size));
            }
        }
    }

    static void AddComment(SgfNode node, SetPiece? piece, SetPieceBranch? variation, bool append = false)
    {
        // A node may carry an empty comment after a filled one.
        foreach (var (name, value) in node.properties)
        {
            if (name != "C" || value == "" || piece is null)
                continue;
            piece.comment = append && piece.comment != "" ? $"{piece.comment}\n{Text(value)}" : Text(value);
            if (variation is not null)
                variation.desc = piece.comment;
        }
    }

    /// <summary>What stands before the record, its root, and the nodes that follow it before the first move.</summary>
    static IEnumerable<SgfNode> Header(SgfNode top)
    {
        yield return top;
        for (var node = top.next.FirstOrDefault(); node is not null; node = node.next.FirstOrDefault())
        {
            if (node != top.next[0] && node.HasMove)
                break;
            yield return node;
        }
    }

    static bool ReadHeader(SgfNode top, Game game)
    {
        var header = new Dictionary<string, string>();
        foreach (var (name, value) in Header(top).SelectMany(node => node.properties))
            header.TryAdd(name, value);
        string Get(string name) => header.GetValueOrDefault(name, "");

        var size = SgfNode.Integer(Get("SZ"));
        if (top.next.Count == 0 || !top.next[0].AllNodes().Any(node => node.IsReadable) || size is < 0 or > BoardSize.BS_MAX)
        {
            Log.Error($"Not a readable record: {top.next.Count} games, {size} lines");
            return false;
        }
        int handicap = SgfNode.Integer(Get("HA")), mode = SgfNode.Integer(Get("RL"));
        game.rule = new()
        {
            boardSize = size == 0 ? BoardSize.BS_19 : size,
            handicap = handicap,
            komi = mode == (int)AdditionalRuleType.EN_ADDI_CHIZI ? 0 : Komi(Get("KM"), handicap),
            chessRule = Get("RU") == "Chinese" ? ChessRule.CHINA : ChessRule.JAPAN,
            additionRuleType = (AdditionalRuleType)mode,
            totalTime = SgfNode.Integer(Get("TM")),
            countdownTime = SgfNode.Integer(Get("TT")),
            countdownCount = SgfNode.Integer(Get("TC")),
        };
        game.gameMode = mode;
        game.gameName = Text(Get("GN"));
        game.blackPlayer = Player(Get("PB"), Get("BR"));
        game.whitePlayer = Player(Get("PW"), Get("WR"));
        game.Sente = Get("SE") is "W" or "w" ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
        game.status = GameStatus.GS_END;
        var (winner, points) = Result(Get("RE"));
        game.SetResult(winner, points, SgfNode.Integer(Get("RN")));
        return true;
    }

    static PlayerInfo Player(string name, string grade) =>
        new() { username = Text(name), nickname = Text(name), grade = StringGrade(grade) };

    /// <summary>The komi in hundredths. Records have it in points, below 50, or in hundredths, from 100 on; an even game without one has the usual.</summary>
    static int Komi(string value, int handicap)
    {
        float.TryParse(value, CultureInfo.InvariantCulture, out var komi);
        return komi switch
        {
            0 => handicap == 0 ? GameRuleDefine.KoreanRule.defaultKomi : 0,
            > 0 and < 50 => (int)MathF.Round(komi * 100),
            >= 100 and < 100_000 => (int)komi,
            _ => 0,
        };
    }

    static (StoneColor winner, int points) Result(string value)
    {
        value = value.Replace(" ", "");
        if (value is "draw" or "Draw" or "0")
            return (StoneColor.SC_NONE, 0);
        var winner = value.StartsWith("B+") ? StoneColor.SC_BLACK : value.StartsWith("W+") ? StoneColor.SC_WHITE : StoneColor.SC_INVALID;
        if (winner == StoneColor.SC_INVALID)
            return (winner, 0);
        if (value[2..] is "R" or "r" or "Resign")
            return (winner, Game.Resigned);
        double.TryParse(value[2..], CultureInfo.InvariantCulture, out var points);
        return (winner, (int)Math.Round(Math.Clamp(points, -BoardSize.BS_CELLS_MAX, BoardSize.BS_CELLS_MAX) * 100));
    }

    static readonly string[] ProfessionalNumerals = ["初", "二", "三", "四", "五", "六", "七", "八", "九"];

    /// <summary>Always in Simplified Chinese, whatever the client is shown in: other clients read it.</summary>
    static string GradeText(int grade) => grade switch
    {
        >= -7 and <= 17 => $"{18 - grade}级",
        >= 18 and <= 35 => $"{grade - 17}段",
        >= 100 and <= 108 => $"{ProfessionalNumerals[grade - 100]}段",
        200 => "初级",
        201 => "中级",
        202 => "高级",
        _ => "--",
    };

    static readonly Dictionary<string, int> Grades =
        Enumerable.Range(-7, 210).Where(grade => GradeText(grade) != "--").ToDictionary(GradeText);

    /// <summary>The number of a grade text; "P2段" is another way to write "二段". Unreadable texts give 0.</summary>
    static int StringGrade(string text) =>
        text.StartsWith('P') && text.EndsWith('段') ? SgfNode.Integer(text) + 99 : Grades.GetValueOrDefault(text);

    static string Text(string value) => Escape().Replace(value, "$1");

    /// <summary>The service escapes nothing, other programs do: a backslash is an escape only before a bracket.</summary>
    [GeneratedRegex(@"\\([\[\]]|\\\z)")]
    private static partial Regex Escape();

    /// <summary>What a person typed, without brackets and without a last backslash, which would escape the closing one.</summary>
    public static string DealSpecialString(string text) => Brackets().Replace(text, "").TrimEnd('\\');

    [GeneratedRegex(@"[\[\]()]")]
    private static partial Regex Brackets();
}
