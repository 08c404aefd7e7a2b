using pos_judge_svr;

namespace Mochuan.Practice.Analysis;

/// <summary>What the servers that answer with the engine's help have in common.</summary>
public static class AiAnswers
{
    public const int NoEngine = (int)POS_ERR_CODE.NEC_KATAGO_QUERY_ERROR, TooSlow = (int)POS_ERR_CODE.NEC_KATAGO_QUERY_TIMEOUT;
    public const int BadPosition = (int)POS_ERR_CODE.NEC_KATAGO_SGF_PRASE_ERROR, TooFewPoints = (int)POS_ERR_CODE.NEC_ORLEN_SCORE_NOT_ENOUGH;

    /// <summary>Clients wait six seconds, and nobody should pay for an answer that comes too late.</summary>
    const double SecondsToAnswer = 5;

    /// <summary>Waits as long as a client would; false when the work is still going on then.</summary>
    public static async Task<bool> IsInTime(this PracticeContext practice, Task work)
    {
        if (work.IsCompleted)
            return true;
        var timeUp = new TaskCompletionSource();
        practice.After(SecondsToAnswer, timeUp.SetResult);
        return await Task.WhenAny(work, timeUp.Task) == work;
    }

    public static int AiPoints(this PracticeContext practice, long uid) => (int)practice.Wallet.Balance(uid, Asset.AiPoints);

    /// <summary>The words for one of the codes above.</summary>
    public static string Explain(this PracticeContext practice, long uid, int code) => practice.Translate(uid, code switch
    {
        NoEngine => "引擎没有响应，无法分析",
        TooSlow => "澄弈推荐排队较多，请稍后再试",
        TooFewPoints => "您的澄弈积分以不足",
        _ => "无法分析这个局面",
    });

    /// <param name="kind">1 asks for one candidate, any other for several.</param>
    public static OrlenResult ToMessage(this IReadOnlyList<Candidate> candidates, int? kind)
    {
        var result = new OrlenResult { multi = kind != 1 };
        foreach (var candidate in candidates.Take(kind == 1 ? 1 : Candidate.Most))
        {
            var info = new OrlenReplayMoveInfo { scoreLead = (float)candidate.Lead, winrate = (float)candidate.WinRate, visits = candidate.Visits };
            info.pv.AddRange(candidate.Line.Select(move => new pos_judge_svr.SetPiece { x = move.X, y = move.Y, color = (int)move.Side }));
            result.moveInfos.Add(info);
        }
        return result;
    }
}
