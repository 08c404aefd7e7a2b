using Mochuan.Client.Features.Shop;
using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Answers: free ones, and those for coins or for sharing the problem.</summary>
/// <remarks>An answer that has been counted, paid or shared for stays the user's, even when the screen was left before the reply.</remarks>
public sealed partial class LadPracticeController
{
    const int ShareForAnswer = 0, PlainShare = 1, SecondsAfterSharing = 2;
    const int SecondsBeforeWaiting = 1, SecondsOfWaiting = ChannelMgr.OutOfTime - SecondsBeforeWaiting;

    /// <summary>An answer is on its way. Nobody asks for it, or pays for it, a second time.</summary>
    bool isAsking;

    public async void AskForAnswer()
    {
        var (problem, asked) = (currentExercises, doings);
        if (problem.IsAnswer || status == SiHuoTiChallengeStatus.End)
        {
            AnswerResult();
            return;
        }
        if (isAsking)
            return;
        var end = BeginAsking();
        var answer = await ExercisesCommand.GetViewAnswerRequest(catalogue, problem).Quietly();
        end();
        if (answer.Code is (int)QivwqExerciseErr.FEE_VIEW_ANSWER_ADWATCH or (int)QivwqExerciseErr.FEE_VIEW_ANSWER_MEMBER && asked == doings && !IsGone)
            AdvController.Inst.SeeAnswerResult(answer.Refusal?.view_answer_money ?? 0, GetMoneyViewAnswerRequest, () => ShareOpen(forAnswer: true));
        else
            TakeAnswer(problem, asked, answer.Code, answer.Refusal?.result_desc);
        SetViewCount((answer.Reply ?? answer.Refusal)?.view_count);
    }

    public async void GetMoneyViewAnswerRequest()
    {
        var (problem, asked) = (currentExercises, doings);
        var end = BeginAsking();
        var answer = await ExercisesCommand.GetMoneyViewAnswerRequest(catalogue).Quietly();
        end();
        TakeAnswer(problem, asked, answer.Code, answer.Refusal?.result_desc);
        SetViewCount((answer.Reply ?? answer.Refusal)?.view_count);
    }

    public void ShareOpen(bool forAnswer)
    {
        var (problem, asked, time) = (currentExercises, doings, UtilityTools.GetUtcTimeStamp());
        LadSharing.ShareProblem(problem, time, forAnswer, shared: () => catalogue.Delay(SecondsAfterSharing, async () =>
        {
            var answer = await ExercisesCommand.GetShareExercisesRequest(catalogue, problem.Eid, forAnswer ? ShareForAnswer : PlainShare, time).Quietly();
            if (forAnswer)
                TakeAnswer(problem, asked, answer.Code, answer.Refusal?.result_desc);
            SetViewCount((answer.Reply ?? answer.Refusal)?.view_count);
        }));
    }

    /// <summary>Shows after a second that an answer is on its way. Gives what is to be done when it has come.</summary>
    Action BeginAsking()
    {
        isAsking = true;
        WaitView? wait = null;
        // When it goes, the user reads that the question is asked again.
        var slow = Delay(SecondsBeforeWaiting, () => wait = WaitView.Show(new(SecondsOfWaiting, StrUtil.GetStr("请求中"), IsRetry: true)));
        return () =>
        {
            isAsking = false;
            slow.Stop();
            wait?.Close();
        };
    }

    void AskAgainAfterAdverts()
    {
        var adverts = AdvController.Inst;
        adverts.OnAdvertiseAwardAction += OnAward;
        WhenDestroyed(() => adverts.OnAdvertiseAwardAction -= OnAward);

        void OnAward(proto.adwatch.SceneType scene, string words) => AskForAnswer();
    }

    /// <summary>One that comes after the user has gone on stands ready behind the problem's button.</summary>
    /// <param name="asked">What the user had done by then.</param>
    void TakeAnswer(Exercises problem, int asked, int? code, string? description)
    {
        if (code != 0)
        {
            ExercisesRefusal.Toast(code, description, StrUtil.GetStr("结果异常：{0}", code));
            return;
        }
        problem.IsAnswer = true;
        if (IsGone || problem != currentExercises)
            return;
        if (asked == doings)
            AnswerResult();
        else
            Tips.Show(StrUtil.GetStr("可以查看答案了"));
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
