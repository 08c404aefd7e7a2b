using proto.exercises;
using static proto.exercises.QivwqExerciseErr;
using static proto.exercises.QivwqExercisesMessageID;

namespace Mochuan.Practice.Problems;

/// <summary>Says whether a user may see an answer: some are free each day, more come for coins or for sharing a problem. One that was open stays so.</summary>
sealed class AnswerServer(PracticeContext practice)
{
    const int CoinsForAnAnswer = 500, SharesADay = 3, ShareForAnswer = 0;

    readonly OpenAnswers open = new(practice);

    public static void AddTo(PracticeContext practice)
    {
        var answers = new AnswerServer(practice);
        var server = practice.Gateway.Server(Servers.EXERCISE_SVR);
        server.On<F_ViewAnswerRequest, F_ViewAnswerResponse>(QIVWQ_VIEW_ANSWER, answers.View);
        server.On<F_MoneyViewAnswerRequest, F_MoneyViewAnswerResponse>(QIVWQ_MONEY_VIEW_ANSWER, (from, _) => answers.Buy(from.Uid));
        server.On<F_ShareExercisesRequest, F_ShareExercisesResponse>(QIVWQ_SHARE_EXERCISES, answers.Share);
        practice.Adverts.Reward(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_ANSWER, uid =>
        {
            answers.open.Allowance.Grant(uid, 1);
            return practice.Translate(uid, "可以查看答案了");
        });
    }

    F_ViewAnswerResponse View(Session from, F_ViewAnswerRequest request)
    {
        var reply = new F_ViewAnswerResponse { result = 0, eid = request.eid, view_answer_money = CoinsForAnAnswer };
        if (ProblemLibrary.Find(request.eid) is null)
            reply.result = (int)FEE_EXERCISES_NOT_EXIST;
        else if (!open.TryOpen(from.Uid, request.eid))
            (reply.result, reply.result_desc) = ((int)FEE_VIEW_ANSWER_ADWATCH, practice.Translate(from.Uid, "今天的免费答案已经看完。"));
        reply.view_count = Left(from.Uid);
        return reply;
    }

    /// <summary>The request names no problem: it is the one whose answer was refused last.</summary>
    F_MoneyViewAnswerResponse Buy(long uid)
    {
        if (!practice.Wallet.TryTake(uid, Asset.Coins, CoinsForAnAnswer, "查看答案"))
            return new() { result = (int)FEE_VIEW_ANSWER_MONEY_NOT_ENOUGH, result_desc = practice.Translate(uid, "墨币不足"), view_count = Left(uid) };
        open.OpenRefused(uid);
        return new() { result = 0, view_count = Left(uid) };
    }

    F_ShareExercisesResponse Share(Session from, F_ShareExercisesRequest request)
    {
        var reply = new F_ShareExercisesResponse { result = 0, eid = request.eid, share_type = request.share_type, view_count = Left(from.Uid) };
        if (request.share_type != ShareForAnswer)
            return reply;
        if (practice.Counters.TryUse(from.Uid, "exercises.shares", SharesADay))
            open.Open(from.Uid, request.eid);
        else
            (reply.result, reply.result_desc) = ((int)FEE_VIEW_ANSWER_SHARE_LIMIT, practice.Translate(from.Uid, "今天的免费答案已经看完。"));
        return reply;
    }

    int Left(long uid) => Math.Max(open.Allowance.Left(uid), 0);
}
