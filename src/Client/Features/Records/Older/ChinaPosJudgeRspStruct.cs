namespace Mochuan.Client.Features.Records;

/// <summary>A judgement of the older web service, which counts either territory or area.</summary>
/// <param name="komi">In points.</param>
public sealed record ChinaPosJudgeRspStruct(
    int ret, int chess_rule, float komi, float black_point, float white_point, int black_capture, int white_capture, string JudgeResultString) : IJudgement
{
    const int Area = (int)ChessRule.CHINA, Territory = (int)ChessRule.JAPAN;

    /// <summary>Boards of this size have a service of their own, whose counts are not used.</summary>
    const int SmallBoard = 11;

    const float UsualKomi = 7.5f;

    public string? Failure => PosJudgement.FailureOf(ret);

    /// <summary>In points or, counted by area, in stones; negative where white leads.</summary>
    public float BlackLead => (black_point - white_point - komi) / (chess_rule == Area ? 2 : 1);

    public static async Task<ChinaPosJudgeRspStruct> PosJudgeRequest(BoardData board, GameRule rule, bool byArea)
    {
        var urls = GameUrlConfigManager.Inst;
        var request = new Dictionary<string, object?>
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["source_type"] = 0,
            ["chess_rule"] = byArea ? Area : Territory,
            ["cur_stone_color"] = (int)board.currStone,
            ["status"] = board.GetPieces(),
            ["board_size"] = board.size,
            ["komi"] = rule.KomiInPoints.ToString(CultureInfo.InvariantCulture),
            ["black_capture"] = board.blackTaken,
            ["white_capture"] = board.whiteTaken,
        };
        var address = board.size == SmallBoard ? urls.kataGoPosJudgeUrl : urls.ChinaPosJudgeUrl;
        return Read(await HttpRequest.Request(HttpRequest.RequestType.Post, address, request), rule.handicap);
    }

    public static ChinaPosJudgeRspStruct Read(string text, int handicap)
    {
        var reply = JsonFields.ReadJson(text);
        var (ret, owners, size) = (reply.GetJsonInt("ret"), reply.GetJsonString("judge_status"), reply.GetJsonInt("board_size"));
        var read = new ChinaPosJudgeRspStruct(
            ret == 0 && owners.Length == 0 ? PosJudgement.NoAnswer : ret,
            Territory,
            reply.GetJsonFloat("komi"),
            reply.GetJsonFloat("black_points"),
            reply.GetJsonFloat("white_points"),
            reply.GetJsonInt("black_capture"),
            reply.GetJsonInt("white_capture"),
            owners);
        // A reply that names no rule has not counted the captures in.
        if (reply.GetJsonString("chess_rule").Length == 0)
            return read with { black_point = read.black_point + read.black_capture, white_point = read.white_point + read.white_capture };
        return reply.GetJsonInt("chess_rule") != Area ? read : read with
        {
            chess_rule = Area,
            komi = handicap >= 2 ? handicap : read.komi,
            black_point = size == SmallBoard ? owners.Count(owner => owner == '1') : read.black_point,
            white_point = size == SmallBoard ? owners.Count(owner => owner == '2') : size * size - read.black_point,
        };
    }

    public JudgementForm Form(string whiteName, string blackName)
    {
        var inStones = chess_rule == Area && UIHelper.CountsStones;
        var count = inStones ? "{0}子" : "{0}目";
        return new(
            JudgementForm.LeadText(BlackLead * (chess_rule == Area && !inStones ? 2 : 1), inStones),
            Note: (komi < 0, inStones) switch
            {
                _ when komi == 0 => UIHelper.NoKomi,
                (false, true) when komi == UsualKomi => StrUtil.GetStr("黑贴3又3 / 4子"),
                (true, true) => StrUtil.GetStr("白贴{0}子", -komi / 2),
                (false, true) => StrUtil.GetStr("黑贴{0}子", komi / 2),
                (true, false) => StrUtil.GetStr("白贴{0}目", -komi),
                (false, false) => StrUtil.GetStr("黑贴{0}目", komi),
            },
            whiteName,
            StrUtil.GetStr(count, white_point),
            StrUtil.GetStr("提{0}子", white_capture),
            blackName,
            StrUtil.GetStr(count, black_point),
            StrUtil.GetStr("提{0}子", black_capture));
    }
}
