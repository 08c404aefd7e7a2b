using proto.game_ldvs_record;
using static proto.game_ldvs_record.ExerciseListType;

namespace Mochuan.Client.Features.Lad;

/// <summary>The problems that the user has answered, and where the user has left their lists.</summary>
public sealed class ZadaruvQuestionBankData : SessionSingleton<ZadaruvQuestionBankData>
{
    public Dictionary<ExerciseListType, QuestionList> Lists { get; } = new()
    {
        [TYPE_DID_EXERCISE] = new(),
        [TYPE_WRONG_EXERCISE] = new(),
        [TYPE_FAVORITE_EXERCISE] = new(),
    };

    public ExerciseListType curListType { get; set; } = TYPE_DID_EXERCISE;

    /// <summary>How far the list was scrolled when a problem was opened; null on a fresh visit.</summary>
    public double? lastOffset { get; set; }

    /// <summary>The screen from which the bank was opened.</summary>
    public string Origin { get; set; } = SceneType.LADChoiceScene;

    public QuestionInfo curDoingQuestion { get; set; } = new();

    /// <summary>Answers that were seen once cost nothing again.</summary>
    public List<int> ShowedAnswerList { get; set; } = [];

    public static string TitleOf(QuestionInfo problem) =>
        StringHelper.Dotted(StrUtil.GetStrVariable(problem.level_desc ?? ""), StrUtil.GetStrVariable(problem.knowledge_desc ?? ""));

    /// <summary>The star changes at once, and back again if the server does not agree.</summary>
    public async void CollectTheQuestion(QuestionInfo problem)
    {
        var isFavourite = problem.is_favorite != true;
        UpdateQuestionListByEidStatus(problem.eid, isFavourite);
        if (await GameLdvsRecordCommand.CollectQuestion(this, problem, isFavourite) is not { Code: 0 })
            UpdateQuestionListByEidStatus(problem.eid, !isFavourite);
        else if (!isFavourite)
            Remove(TYPE_FAVORITE_EXERCISE, problem);
    }

    public async void ReportSolved(QuestionInfo problem)
    {
        if (await GameLdvsRecordCommand.DoQuestionResultRequest(this, problem).Quietly() is { Code: 0 })
            Remove(TYPE_WRONG_EXERCISE, problem);
        else
            Tips.Show(StrUtil.GetStr("第{0}题的成绩未能保存，请稍后重做", problem.eid));
    }

    void UpdateQuestionListByEidStatus(long? eid, bool isFavourite)
    {
        foreach (var problem in Lists.Values.SelectMany(list => list.Questions).Where(problem => problem.eid == eid))
            problem.is_favorite = isFavourite;
        Msgs.Inst.Fire(eEventType.GRINGDER_STUDY_LIST_UPDATE_BY_TYPE);
    }

    void Remove(ExerciseListType type, QuestionInfo problem)
    {
        Lists[type].Questions.RemoveAll(listed => listed.eid == problem.eid);
        Msgs.Inst.Fire(eEventType.GRINGDER_STUDY_LIST_UPDATE_BY_TYPE);
    }
}
