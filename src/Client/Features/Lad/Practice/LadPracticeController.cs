using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Moves through the run of problems, and reports what the user does with each.</summary>
public sealed partial class LadPracticeController(LadPractice view, SiHuoTiChallengeStatus status) : Component
{
    readonly PracticeTypeController catalogue = PracticeTypeController.Inst;

    /// <summary>A step to another problem waits for the server.</summary>
    bool isMoving;

    /// <summary>Grows with whatever the user does on the board. An answer of the server that comes after that takes nothing away.</summary>
    int doings;

    /// <summary>The problem on the board was solved, or failed.</summary>
    public event Action<bool>? Decided;

    public Exercises currentExercises { get; private set; } = null!;

    /// <summary>Puts a problem of the run on the board.</summary>
    public void Show(int index)
    {
        catalogue.CurrentIndex = index;
        currentExercises = catalogue.Problems[index];
        ResetBoard();
    }

    public void ResetBoard()
    {
        doings++;
        view.InItBoard(currentExercises, catalogue.CurrentIndex);
    }

    public void Study()
    {
        ResetBoard();
        catalogue.FinishExercisesRequest(currentExercises, Attempt.Tried);
        view.ShowSteps(isAnswer: false);
        view.Board.SetTryStone();
    }

    public void YinZhiNextExercise() => Move(+1);

    public void YinZhiLastExercise() => Move(-1);

    /// <summary>Plays a sound of the problems, unless the user has turned them off.</summary>
    public static void PlaySound(string name)
    {
        if (XmlSetting.Inst.m_XitiState)
            ShareSounds.Inst.PlaySound(name);
    }

    protected override void OnCreated()
    {
        view.Board.Solving.Judged += OnJudged;
        if (status == SiHuoTiChallengeStatus.unKnow)
            AskAgainAfterAdverts();
        Show(catalogue.CurrentIndex);
    }

    void OnJudged(PutStoneResult result)
    {
        doings++;
        if (result == PutStoneResult.PUTSTONE_INVALID)
            Decide(isRight: false);
        else if (result == PutStoneResult.PUTSTONE_SUCCESS && view.Board.Solving.IsCorrect)
            Decide(isRight: true);
        else if (result == PutStoneResult.PUTSTONE_SUCCESS)
            catalogue.FinishExercisesRequest(currentExercises, Attempt.Tried);
    }

    void Decide(bool isRight)
    {
        view.Board.StopPutStone();
        view.ShowVerdict(isRight);
        PlaySound(isRight ? GameResPath.AnswerOk : GameResPath.AnswerError);
        if (status == SiHuoTiChallengeStatus.unKnow)
            catalogue.FinishExercisesRequest(currentExercises, isRight ? Attempt.Solved : Attempt.Wrong);
        Tips.Show(StrUtil.GetStr(isRight ? "回答正确！" : "回答错误！"), countdownTime: status == SiHuoTiChallengeStatus.ing ? 1 : 2);
        Decided?.Invoke(isRight);
    }

    async void Move(int step)
    {
        if (isMoving)
            return;
        (isMoving, var asked) = (true, doings);
        var isOpen = await Reach(step) && await MayEnter(step);
        isMoving = false;
        if (isOpen && asked == doings)
            Show(catalogue.CurrentIndex + step);
    }

    /// <summary>Loads what it takes for the run to hold the neighbouring problem. False, and the user is told, when there is none.</summary>
    async Task<bool> Reach(int step)
    {
        while (catalogue.Problems.ElementAtOrDefault(catalogue.CurrentIndex + step) is null)
        {
            var hasGrown = catalogue.CurrentKnowledgePoint is { } point ? await LoadPage(point, step)
                : step < 0 ? Stop("已经是第一道题了")
                : status == SiHuoTiChallengeStatus.End ? Stop("已经是最后一题了")
                : await LoadRandom();
            if (!hasGrown)
                return false;
        }
        return true;
    }

    async Task<bool> LoadRandom()
    {
        var problems = await catalogue.GetRandExercisesListRequest(this);
        catalogue.Problems.AddRange(problems);
        return problems.Count > 0;
    }

    /// <summary>After its last problem a knowledge point leads into the next one's first.</summary>
    async Task<bool> LoadPage(PracticeLevelKnowledgePoint point, int step)
    {
        var page = catalogue.Problems.Count == 0 ? ExercisesPage.First : step < 0 ? ExercisesPage.Before : ExercisesPage.After;
        if (await catalogue.GetExercisesListRequest(page).For(this) is not { } count)
            return false;
        if (count > 0)
            return true;
        if (step < 0)
            return Stop("已经是第一道题了");
        if (point.Level.PracticeLevelKnowledgePoints.SkipWhile(other => other != point).ElementAtOrDefault(1) is not { } next)
            return Stop("已经是最后一个知识点了");
        catalogue.SetCurrentKnowledgePoint(next);
        catalogue.CurrentIndex = -1;
        return true;
    }

    /// <summary>For non-members the server checks each problem before it is shown.</summary>
    async Task<bool> MayEnter(int step)
    {
        if (status != SiHuoTiChallengeStatus.unKnow || User.isAnyVip)
            return true;
        var problem = catalogue.Problems[catalogue.CurrentIndex + step];
        var answer = await ExercisesCommand.GetCheckExercisesRequest(this, problem.Eid, F_CheckExerciseScene.FCES_NEXT_EXERCISES).Quietly();
        if (answer.Reply is not null)
            return true;
        // After any other error the place moves all the same, so that the next step passes the problem by.
        if (answer.Code is not (null or (int)QivwqExerciseErr.FEE_FINISH_EXERCISES_COUNT_LIMIT or (int)QivwqExerciseErr.FEE_EXERCISES_LOCK_LIMIT))
            catalogue.CurrentIndex += step;
        ExercisesRefusal.Show(answer.Code, answer.Refusal?.result_desc);
        return false;
    }

    static bool Stop(string why)
    {
        NewAlert.ShowAlert(StrUtil.GetStr(why));
        return false;
    }
}
