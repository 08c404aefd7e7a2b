using Mochuan.Client.Features.Shop;
using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Fetches the challenge levels and starts them. It lives as long as the level window.</summary>
public sealed class ChallengeLevelController(ChallengeLevelView view) : Component
{
    const int UsualSeconds = 45;

    List<ChallengeLevel> challengeLevels = [];
    int answer_timeout_s = UsualSeconds;
    bool isStarting;

    /// <summary>Null while the level window is not open.</summary>
    public static ChallengeLevelController? Inst => WindowManger.Inst.Find<ChallengeLevelView>()?.Controller;

    /// <summary>How many challenges an advert gives.</summary>
    public int adwatch_challenge_count { get; private set; }

    public async void GetFetchChallengeLevelListRequest()
    {
        if (await ExercisesCommand.GetFetchChallengeLevelListRequest(this).In(view.Levels) is not { } reply)
            return;
        challengeLevels = reply.level;
        answer_timeout_s = reply.answer_timeout_s is > 0 and var seconds ? seconds : UsualSeconds;
        adwatch_challenge_count = reply.adwatch_challenge_count ?? 0;
        view.ShowLevels(challengeLevels, answer_timeout_s);
    }

    /// <summary>Starts a level; whether it is locked, the server says.</summary>
    public async void GetChallengeRequest(ChallengeLevel level)
    {
        if (isStarting)
            return;
        isStarting = true;
        var answer = await ExercisesCommand.GetChallengeRequest(this, level.level).Quietly();
        isStarting = false;
        if (answer.Reply is { } reply)
            Start(level, reply);
        else if (answer.Code == (int)QivwqExerciseErr.FEE_CHALLENGE_COUNT_LIMIT)
            AdvController.Inst.LadChallenge(adwatch_challenge_count);
        else
            ExercisesRefusal.Toast(answer.Code, answer.Refusal?.result_desc, StrUtil.GetStr("操作异常:{0}", answer.Code));
    }

    public void GetNextChallengeRequest(ChallengeLevel level)
    {
        var position = Math.Max(challengeLevels.FindIndex(other => other.level == level.level), 0);
        if (challengeLevels.ElementAtOrDefault(position + 1) is { } next)
            GetChallengeRequest(next);
        else
            Tips.Show(StrUtil.GetStr("您已全部通关"));
    }

    protected override void OnCreated() => GetFetchChallengeLevelListRequest();

    void Start(ChallengeLevel level, ChallengeResponse reply)
    {
        var problems = Exercises.From(reply.exercises.Select(problem => new F_UserExercise { exer = problem.exer }));
        if (problems.Count == 0)
        {
            Tips.Show(StrUtil.GetStr("暂时没有题目"));
            return;
        }
        PracticeTypeController.Inst.SetRandExercises(problems);
        var challenge = new ChallengeResult(level, reply.time_s ?? 0, answer_timeout_s, problems.ConvertAll(problem => new ChallengeResultInfo(problem)))
        {
            PassMark = StrUtil.GetStrVariable(reply.result_desc ?? ""),
        };
        AppUIManager.Inst.OpenFGUIByWindow(new LadPractice(SiHuoTiChallengeStatus.ing, challenge));
    }
}
