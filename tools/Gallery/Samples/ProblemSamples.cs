using Mochuan.Client.App;
using Mochuan.Client.Features.Lad;
using proto.exercises;
using static Mochuan.Gallery.Windows;
using Exercises = Mochuan.Client.Features.Lad.Exercises;

namespace Mochuan.Gallery;

/// <summary>The problems tab and the screens behind it.</summary>
static class ProblemSamples
{
    public const string Problem = "(;CA[gb2312]SZ[19]SE[B]AB[ob][oc][pc][qc][rc][sc][nb]AW[pa][pb][qb][rb][sb]C[不打劫，净杀白棋。]"
        + "(;B[ra]C[正解])(;B[qa];W[ra]C[失败，白棋活了。]))";

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["problems"] = ShowLevels,
        ["problems-topics"] = ShowTopics,
        ["guide"] = () => ShowGuide(lesson: 2),
        ["guide-question"] = () => ShowGuide(lesson: 4),
        ["problems-list"] = ShowList,
        ["problems-limit"] = () => Open(new LadShowLockVip()),
        ["problem"] = () => ShowProblem(),
        ["problem-answer"] = ShowAnswer,
        ["challenge-levels"] = ShowChallenges,
        ["challenge"] = () => ShowProblem(SiHuoTiChallengeStatus.ing, Challenge(decided: 0)),
        ["challenge-result"] = ShowResult,
        ["challenge-problems"] = () => Open(new ChallengeProblemsView(Challenge(decided: 5))),
        ["challenge-failed"] = () => Open(new LadChallengeResult(Challenge(decided: 3) with { challenge_left_count = 3 })),
        ["problems-membership"] = () => Open(new LadShowVip(StrUtil.GetStr("开通VIP，闯关不限次"))),
    };

    static PracticeLevelInfo Level(int level, string name, string desc, int count) => new(new() { level = level, name = name, desc = desc, count = count });

    static List<Exercises> Problems(int count) =>
    [
        .. Enumerable.Range(0, count).Select(index =>
            new Exercises(new() { eid = 3401 + index, chessbook = Problem, level_desc = "初级", knowledge_desc = "黑先杀", @lock = index > 10 ? 1 : 0 })
            {
                finish = index > 4 ? F_FINISH_STATE.FFS_NEVER : index == 2 ? F_FINISH_STATE.FFS_WRONG : F_FINISH_STATE.FFS_CORRECT,
            }),
    ];

    static void ShowLevels()
    {
        SceneMgr.Inst.Show(SceneType.LADScene);
        PracticeTypeController.Inst.SetPracticeInfo(new() { answer_count_day = 12, answer_limit_day = 100 });
        ((PracticeType)AppUIManager.Inst.GetForwardUI()!).SetTypeList(
        [
            Level(1, "入门", "吃子，做眼与破眼", 120), Level(2, "基础", "找到眼形的要点", 144), Level(3, "初级", "算清两三步棋", 161),
            Level(4, "中级", "次序与弃子", 137), Level(5, "进阶", "眼位更大，变化更长", 35),
        ]);
    }

    static void ShowGuide(int lesson)
    {
        SceneMgr.Inst.Show(SceneType.GuideScene);
        for (; lesson > 0; lesson--)
            Press.Button("nextBtn");
    }

    static PracticeLevelInfo Topics()
    {
        var level = Level(3, "初级", "", 72);
        string[] names = ["对杀", "角上做活", "角上杀棋"];
        level.PracticeLevelKnowledgePoints.AddRange(names.Select((name, index) => new PracticeLevelKnowledgePoint(
            new() { knowledge_id = index, knowledge_name = name, exercises_count = 24, is_all_finish = index == 0, last_eid = 3405 }, level)));
        level.last_knowledge_id = 2;
        return level;
    }

    static void ShowTopics() => Open(new PracticeKnowledgePoint(Topics())).SetKnowledgeList();

    static void ShowList()
    {
        PracticeTypeController.Inst.SetCurrentKnowledgePoint(Topics().PracticeLevelKnowledgePoints[^1]);
        var list = Open(new PracticeChess());
        PracticeTypeController.Inst.Problems.AddRange(Problems(24));
        list.SetChessList();
        Msgs.Inst.Fire(eEventType.TIP_CLOSE);
    }

    static LadPractice ShowProblem(SiHuoTiChallengeStatus status = default, ChallengeResult? challenge = null)
    {
        PracticeTypeController.Inst.ViewCount = 3;
        PracticeTypeController.Inst.SetRandExercises(Problems(5));
        return Open(new LadPractice(status, challenge));
    }

    static void ShowAnswer()
    {
        var screen = ShowProblem();
        screen.ShowSteps(isAnswer: true);
        screen.Board.ShowAnswer();
    }

    static void ShowChallenges()
    {
        (string Name, int Status)[] levels = [("一星", 2), ("二星", 2), ("三星", 1), ("四星", 3), ("五星", 3)];
        Open(new ChallengeLevelView()).ShowLevels(levels.Select(level => new ChallengeLevel { level_desc = level.Name, status = level.Status }), 45);
    }

    static ChallengeResult Challenge(int decided)
    {
        var problems = Problems(5);
        PracticeTypeController.Inst.SetRandExercises(problems);
        var challenge = new ChallengeResult(new() { level_desc = "三星" }, 0, 45, problems.ConvertAll(problem => new ChallengeResultInfo(problem)))
        {
            PassMark = StrUtil.GetStr("共{0}题，答对{1}题即可过关", 5, 4),
        };
        foreach (var (index, info) in challenge.challengeResultInfos.Take(decided).Index())
            info.Decide(isRight: index != 2, seconds: 9 + 7 * index);
        return challenge;
    }

    static void ShowResult()
    {
        var challenge = Challenge(decided: 5) with { success = true, challenge_left_count = 3 };
        Open(new ChallengeProblemsView(challenge));
        Open(new LadChallengeResult(challenge));
    }
}
