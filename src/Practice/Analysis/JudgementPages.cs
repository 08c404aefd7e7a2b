namespace Mochuan.Practice.Analysis;

/// <summary>Who owns what on a board that belongs to no running game: records, live rooms and tried variations. It costs nothing.</summary>
sealed class JudgementPages(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        var pages = new JudgementPages(practice);
        practice.Web.AddForUserAsync("/cgi/BroadcastPositionalJudgement", pages.Judge);
        practice.Web.AddForUserAsync("/cgi/PositionalJudgement", pages.Judge);
    }

    async Task<JsonNode> Judge(Account user, WebCall call)
    {
        var request = call.Object("pos_judge_req");
        var (position, size) = (request.Text("statusstring"), request.Number("boardsize"));
        if (!Judgement.IsPosition(position, size)
            || !double.TryParse(request.Text("komi"), CultureInfo.InvariantCulture, out var komi) || !double.IsFinite(komi))
            return Reply(new() { ["result"] = AiAnswers.BadPosition });

        var judgement = await practice.Judge.Of(position, (int)size, urgency: Urgency.Asked, toMove: (StoneColor)request.Number("cur_stone_color"));
        var (blackCaptures, whiteCaptures) = (request.Number("blackcapture") + judgement.WhiteDead, request.Number("whitecapture") + judgement.BlackDead);
        return Reply(new()
        {
            ["result"] = 0,
            ["fKomi"] = komi,
            ["BlackPoints"] = judgement.BlackPoints + blackCaptures,
            ["WhitePoints"] = judgement.WhitePoints + whiteCaptures,
            ["BlackCapture"] = blackCaptures,
            ["WhiteCapture"] = whiteCaptures,
            ["BoardSize"] = size,
            ["JudgeResultString"] = judgement.Owners,
            ["ChinaResultString"] = judgement.Owners,
            ["ShuZi"] = judgement.BlackArea.ToString(CultureInfo.InvariantCulture),
        });

        static JsonObject Reply(JsonObject judgement) => new() { ["result"] = 0, ["pos_judge_rsp"] = judgement };
    }
}
