using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Runs a challenge on the practice screen: a countdown for each problem, then the report.</summary>
public sealed class ChallengeRun(LadPractice view, LadPracticeController practice, ChallengeResult challenge) : Component
{
    const int SecondsToSeeVerdict = 1, SecondsCountedAloud = 10;

    int index, secondSounded;
    double secondsLeft;
    bool isFinished;
    NewAlert? question;

    ChallengeResultInfo Current => challenge.challengeResultInfos[index];

    public void AskToQuit()
    {
        if (isFinished)
        {
            Leave();
            return;
        }
        question = NewAlert.Confirm(StrUtil.GetStr("正在闯关，确定要退出吗？"), Finish).DefaultToCancel();
    }

    protected override void OnCreated()
    {
        practice.Decided += OnDecided;
        StartCountdown();
    }

    protected override void OnUpdate()
    {
        if (Current.IsDecided)
            return;
        secondsLeft -= World.DeltaTime;
        view.ShowCountdown(Math.Max(secondsLeft, 0), challenge.Seconds);
        if (secondsLeft < 0)
        {
            Current.Decide(isRight: false, challenge.Seconds);
            LadPracticeController.PlaySound(GameResPath.AnswerError);
            MoveOn();
        }
        else if (secondsLeft < 1)
            view.Board.HoldTaps();
        else if ((int)secondsLeft is <= SecondsCountedAloud and var second && second != secondSounded)
            LadPracticeController.PlaySound(GameResPath.CountSoundRes(secondSounded = second));
    }

    /// <summary>The time of a wrong move includes the second for which it is shown.</summary>
    void OnDecided(bool isRight)
    {
        Current.Decide(isRight, challenge.Seconds - secondsLeft + (isRight ? 0 : SecondsToSeeVerdict));
        view.ShowResults(challenge, index);
        Delay(SecondsToSeeVerdict, MoveOn);
    }

    void MoveOn()
    {
        if (isFinished || index == challenge.challengeResultInfos.Count - 1)
        {
            Finish();
            return;
        }
        practice.Show(++index);
        view.ShowAnew();
        StartCountdown();
    }

    void StartCountdown()
    {
        (secondsLeft, secondSounded) = (challenge.Seconds, 0);
        view.ShowCountdown(secondsLeft, challenge.Seconds);
        view.ShowResults(challenge, index);
    }

    void Finish()
    {
        if (isFinished)
            return;
        isFinished = true;
        question?.Close();
        view.Board.StopPutStone();
        challenge.challengeResultInfos.ForEach(info => info.Decide(isRight: false, seconds: 1));
        view.ShowResults(challenge, index);
        Report();
    }

    async void Report()
    {
        if ((await ExercisesCommand.GetReportChallengeResultRequest(this, challenge).Quietly()).Reply is not { } reply)
        {
            NewAlert.ShowAlert(
                StrUtil.GetStr("请求失败，请重试"), callBack: OnRetry, OkBtnText: StrUtil.GetStr("重试"), CancelBtnText: StrUtil.GetStr("退出")).Dismissed = Leave;
            return;
        }
        challenge.success = reply.challenge_result == (int)ChallengeLevelStatus.CLS_IS_FINISH;
        challenge.challenge_left_count = reply.challenge_left_count ?? 0;
        Leave();
        AppUIManager.Inst.OpenFGUIByWindow(new ChallengeProblemsView(challenge));
        AppUIManager.Inst.OpenFGUIByWindow(new LadChallengeResult(challenge));
    }

    void OnRetry(BaseBox.EnumButtonClick answer)
    {
        if (answer == BaseBox.EnumButtonClick.OK)
            Report();
        else
            Leave();
    }

    void Leave()
    {
        view.Close();
        ChallengeLevelController.Inst?.GetFetchChallengeLevelListRequest();
    }
}
