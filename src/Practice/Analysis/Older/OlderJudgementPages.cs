namespace Mochuan.Practice.Analysis;

/// <summary>Who owns what, in the older record scene's words. It costs nothing, and the request carries no token.</summary>
sealed class OlderJudgementPages(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        var pages = new OlderJudgementPages(practice);
        practice.Web.AddAsync("/judge/ChinaPosJudge", pages.Judge);
        practice.Web.AddAsync("/judge/SmallBoardPosJudge", pages.Judge);
    }

    async Task<JsonNode> Judge(WebCall call)
    {
        var (position, size) = (call.Text("status"), call.Number("board_size"));
        if (!Judgement.IsPosition(position, size) || !double.TryParse(call.Text("komi"), CultureInfo.InvariantCulture, out var komi) || !double.IsFinite(komi))
            return new JsonObject { ["ret"] = AiAnswers.BadPosition };

        var judgement = await practice.Judge.Of(position, (int)size, urgency: Urgency.Asked, toMove: (StoneColor)call.Number("cur_stone_color"));
        var (blackCaptures, whiteCaptures) = (call.Number("black_capture") + judgement.WhiteDead, call.Number("white_capture") + judgement.BlackDead);
        var byArea = call.Number("chess_rule") == (int)ChessRule.CHINA;
        return new JsonObject
        {
            ["ret"] = 0,
            ["chess_rule"] = (int)(byArea ? ChessRule.CHINA : ChessRule.JAPAN),
            ["board_size"] = size,
            ["komi"] = komi,
            ["black_points"] = byArea ? judgement.BlackArea : judgement.BlackPoints + blackCaptures,
            ["white_points"] = byArea ? size * size - judgement.BlackArea : judgement.WhitePoints + whiteCaptures,
            ["black_capture"] = blackCaptures,
            ["white_capture"] = whiteCaptures,
            ["judge_status"] = judgement.Owners,
        };
    }
}
