namespace Mochuan.Client.Ui.Board;

/// <summary>Asks the web service for a territory estimate.</summary>
public static partial class PosJudgement
{
    /// <summary>The service has no judgement of the position: it did not answer, or not with one.</summary>
    public const int NoAnswer = int.MinValue;

    /// <param name="chessId">The game or record that the position is from; may be empty.</param>
    public static async Task<PosJudegeRespone> TrendRequest(BoardData board, GameRule rule, string chessId)
    {
        var position = Position(board, rule);
        position["chess_rule"] = rule.IsChinaRule ? 1 : 2;
        position["cur_stone_color"] = (int)board.currStone;
        return Read(await Post("BroadcastPositionalJudgement", chessId, position)) with { CountsArea = rule.IsChinaRule };
    }

    /// <summary>Lays a text out row by row; what it lacks belongs to nobody.</summary>
    public static char[,] ConvertTwoDimensional(string text, int boardSize)
    {
        var grid = new char[boardSize, boardSize];
        for (var point = 0; point < grid.Length; point++)
            grid[point / boardSize, point % boardSize] = point < text.Length ? text[point] : '0';
        return grid;
    }

    public static string? FailureOf(int result) => result switch
    {
        0 => null,
        NoAnswer => Tips.NoAnswer,
        _ => StrUtil.GetStr("形势判断失败：{0}", result),
    };

    static Dictionary<string, object?> Position(BoardData board, GameRule rule) => new()
    {
        ["boardsize"] = board.size,
        // The Chinese rule names its komi in stones, which are two points each.
        ["komi"] = rule.IsChinaRule ? rule.KomiInCount * 2 : rule.komi,
        ["blackcapture"] = board.blackTaken,
        ["whitecapture"] = board.whiteTaken,
        ["statusstring"] = board.GetPieces(),
    };

    static async Task<JsonElement> Post(string page, string chessId, Dictionary<string, object?> position) =>
        JsonFields.ReadJson(await HttpRequest.Request(
            HttpRequest.RequestType.Post,
            $"{GameUrlConfigManager.Inst.HttpWebMainUrl}/cgi/{page}",
            new Dictionary<string, object?>
            {
                ["uid"] = UserInfoData.Inst.Self.uid,
                ["token"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
                ["chess_id"] = chessId,
                ["pos_judge_req"] = position,
            }));

    static PosJudegeRespone Read(JsonElement reply)
    {
        var judged = reply.GetJsonDictionary("pos_judge_rsp");
        // Whoever may not ask gets a code in place of a judgement.
        var result = reply.GetJsonInt("result") is not 0 and var refusal ? refusal : judged.GetJsonInt("result");
        var owners = judged.GetJsonString("JudgeResultString");
        return new(
            result == 0 && owners.Length == 0 ? NoAnswer : result,
            judged.GetJsonFloat("fKomi") / 100,
            judged.GetJsonFloat("BlackPoints"),
            judged.GetJsonFloat("WhitePoints"),
            judged.GetJsonInt("BlackCapture"),
            judged.GetJsonInt("WhiteCapture"),
            owners)
        {
            ChinaResultString = judged.GetJsonString("ChinaResultString"),
            ShuZi = judged.GetJsonString("ShuZi"),
            BoardSize = Math.Clamp(judged.GetJsonInt("BoardSize"), 0, Rules.Model.BoardSize.BS_19),
        };
    }

    /// <param name="fKomi_rsp">In points.</param>
    /// <param name="JudgeResultString">The owner of each point, 19 to a row on any board: 1 black, 2 white.</param>
    public sealed record PosJudegeRespone(
        int result_pos_judge, float fKomi_rsp, float BlackPoints, float WhitePoints, int BlackCapture, int WhiteCapture, string JudgeResultString)
        : IJudgement
    {
        /// <summary>The owners, and black's count, where stones count too.</summary>
        public string ChinaResultString { get; init; } = "";
        public string ShuZi { get; init; } = "";

        /// <summary>Black's count then tells the rest; Chinese readers get it in stones.</summary>
        public bool CountsArea { get; init; }

        public int BoardSize { get; init; }

        public char[,] judgeResult => ConvertTwoDimensional(JudgeResultString, BoardSize);

        public string? Failure => FailureOf(result_pos_judge);

        public JudgementForm Form(string whiteName, string blackName) =>
            !CountsArea || !float.TryParse(ShuZi, CultureInfo.InvariantCulture, out var black) ? InPoints(whiteName, blackName, BlackPoints, WhitePoints)
                : UIHelper.CountsStones ? InStones(whiteName, blackName, black, BoardSize * BoardSize - black)
                : InPoints(whiteName, blackName, black, BoardSize * BoardSize - black);

        JudgementForm InStones(string whiteName, string blackName, float black, float white) => new(
            JudgementForm.LeadText((black - white - fKomi_rsp) / 2, inStones: true),
            Note: fKomi_rsp == 0 ? UIHelper.NoKomi : StrUtil.GetStr(fKomi_rsp < 0 ? "白贴{0}子" : "黑贴{0}子", UIHelper.Quarters(Math.Abs(fKomi_rsp) / 2)),
            whiteName,
            StrUtil.GetStr("{0}子", white),
            StrUtil.GetStr("提 {0} 子", WhiteCapture),
            blackName,
            StrUtil.GetStr("{0}子", black),
            StrUtil.GetStr("提 {0} 子", BlackCapture));

        JudgementForm InPoints(string whiteName, string blackName, float black, float white) => new(
            JudgementForm.LeadText(black - white - fKomi_rsp, inStones: false),
            Note: fKomi_rsp == 0 ? UIHelper.NoKomi : StrUtil.GetStr("{0}贴{1}目", StrUtil.GetStr(fKomi_rsp < 0 ? "白" : "黑"), Math.Abs(fKomi_rsp)),
            whiteName,
            StrUtil.GetStr("白 {0} 目", white),
            StrUtil.GetStr("提 {0} 子", WhiteCapture),
            blackName,
            StrUtil.GetStr("黑 {0} 目", black),
            StrUtil.GetStr("提 {0} 子", BlackCapture));
    }
}
