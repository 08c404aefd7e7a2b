using Mochuan.Client.Features.Shop;
using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Answers: free ones, and those for coins or for sharing the problem.</summary>
/// <remarks>An answer that has been counted, paid or shared for stays the user's, even when the screen was left before the reply.</remarks>
public sealed partial class LadPracticeController
{
    const int ShareForAnswer = 0, PlainShare = 1, SecondsBeforeWaiting = 1, SecondsOfWaiting = 2, SecondsAfterSharing = 2;

    /// <summary>An answer is on its way. Nobody asks for it, or pays for it, a second time.</summary>
    bool isAsking;

    public async void AskForAnswer()
    {
        var problem = currentExercises;
        if (problem.IsAnswer || status == SiHuoTiChallengeStatus.End)
        {
            AnswerResult();
            return;
        }
        if (isAsking)
            return;
        isAsking = true;
        WaitView? wait = null;
        var slow = Delay(SecondsBeforeWaiting, () => wait = WaitView.Show(new(SecondsOfWaiting, StrUtil.GetStr("请求中"))));
        var reply = await ExercisesCommand.GetViewAnswerRequest(catalogue, problem);
        isAsking = false;
        slow.Stop();
        wait?.Close();
        if (reply?.result is (int)QivwqExerciseErr.FEE_VIEW_ANSWER_ADWATCH or (int)QivwqExerciseErr.FEE_VIEW_ANSWER_MEMBER && !IsGone)
            AdvController.Inst.SeeAnswerResult(reply.view_answer_money ?? 0, GetMoneyViewAnswerRequest, () => ShareOpen(forAnswer: true));
        else
            TakeAnswer(problem, reply, reply?.result, reply?.result_desc);
        SetViewCount(reply?.view_count);
    }

    public async void GetMoneyViewAnswerRequest()
    {
        var problem = currentExercises;
        isAsking = true;
        var reply = await ExercisesCommand.GetMoneyViewAnswerRequest(catalogue);
        isAsking = false;
        TakeAnswer(problem, reply, reply?.result, reply?.result_desc);
        SetViewCount(reply?.view_count);
    }

    public void ShareOpen(bool forAnswer)
    {
        var (problem, time) = (currentExercises, UtilityTools.GetUtcTimeStamp());
        LadSharing.ShareProblem(problem, time, forAnswer, shared: () => catalogue.Delay(SecondsAfterSharing, async () =>
        {
            var reply = await ExercisesCommand.GetShareExercisesRequest(catalogue, problem.Eid, forAnswer ? ShareForAnswer : PlainShare, time);
            if (forAnswer)
                TakeAnswer(problem, reply, reply?.result, reply?.result_desc);
            SetViewCount(reply?.view_count);
        }));
    }

    void AskAgainAfterAdverts()
    {
        var adverts = AdvController.Inst;
        adverts.OnAdvertiseAwardAction += OnAward;
        WhenDestroyed(() => adverts.OnAdvertiseAwardAction -= OnAward);

        void OnAward(proto.adwatch.SceneType scene, string words) => AskForAnswer();
    }

    /// <summary>An answer that comes after the user has moved on is kept for its own problem.</summary>
    void TakeAnswer(Exercises problem, object? reply, int? result, string? description)
    {
        if (reply is null || result is not (0 or null))
        {
            ExercisesRefusal.Toast(reply, description, StrUtil.GetStr("结果异常：{0}", result));
            return;
        }
        problem.IsAnswer = true;
        if (problem == currentExercises && !IsGone)
            AnswerResult();
    }

    void AnswerResult()
    {
        catalogue.FinishExercisesRequest(currentExercises, Attempt.AnswerSeen);
        view.ShowSteps(isAnswer: true);
        view.Board.ShowAnswer();
    }

    void SetViewCount(int? count)
    {
        catalogue.ViewCount = count ?? catalogue.ViewCount;
        view.ViewAnswerInfo();
    }
}
