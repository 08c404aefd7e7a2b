using proto.game_ldvs_record;

namespace Mochuan.Client.Features.Lad;

/// <summary>The question bank: problems done, answered wrongly and marked as favourites.</summary>
public sealed class ZadaruvQuestionBankTabListView : EventViewSceneBase
{
    PagedList list = null!;

    public override string SceneName => SceneType.ZadaruvQuestionScene;

    static ZadaruvQuestionBankData Data => ZadaruvQuestionBankData.Inst;

    static QuestionList Current => Data.Lists[Data.curListType];

    static bool ShowsFavourites => Data.curListType == ExerciseListType.TYPE_FAVORITE_EXERCISE;

    public static void Open(ExerciseListType type = ExerciseListType.TYPE_DID_EXERCISE)
    {
        (Data.curListType, Data.lastOffset) = (type, null);
        Data.Origin = SceneMgr.Inst.CurSceneName == SceneType.LADScene ? SceneType.LADScene : SceneType.LADChoiceScene;
        AppUIManager.Inst.CreatSceneUI(SceneType.ZadaruvQuestionScene);
    }

    public override void OnEscapeKeyBack() => AppUIManager.Inst.CreatSceneUI(Data.Origin);

    protected override void Bind(Template root)
    {
        list = root.Child<PagedList>("DoneBankList");
        list.MoreWanted += () => Fetch(Current.NextPage);
        root.OnClick("backBtn", OnEscapeKeyBack);
        _ = new Choice(root.Child<UniformGrid>("tabC"), page => ShowTab((ExerciseListType)(page + 1))) { Page = (int)Data.curListType - 1 };
        this.Listen(eEventType.GRINGDER_STUDY_LIST_UPDATE_BY_TYPE, _ => ShowList());
        if (Data.lastOffset is not { } offset)
        {
            ShowTab(Data.curListType);
            return;
        }
        ShowList();
        list.Loaded += (_, _) => list.Offset = offset;
    }

    void ShowTab(ExerciseListType type)
    {
        Data.curListType = type;
        Current.Questions.Clear();
        list.ShowLoading();
        Fetch(page: 1);
    }

    async void Fetch(int page)
    {
        var type = Data.curListType;
        if (await GameLdvsRecordCommand.FetchQuestionRequest(this, type, page).In(list, IsShown) is not { } reply || !IsShown())
            return;
        Current.AddPage(reply.page ?? page, reply.question);
        ShowList();

        bool IsShown() => type == Data.curListType;
    }

    void ShowList() =>
        list.ShowRows(Current.Questions.Select(problem => (problem, problem.is_favorite == true)), "ui://Ladquestion/BankItem", ShowRow, Current.HasMore);

    void ShowRow(Template row, (QuestionInfo Problem, bool IsFavourite) entry)
    {
        var problem = entry.Problem;
        var time = CommonTool.UnixToDataTime((ShowsFavourites ? problem.favorite_time : problem.last_did_time) ?? 0);
        ProblemTiles.Draw(row.Child<MiniBoard>("miniBoard"), problem.chessbook ?? "");
        // The server's own picture, where it has one, covers ours.
        row.Child<Picture>("thumbnail").Address = problem.thumbnail_url ?? "";
        row.SetGObjectVisble("thumbnail", !string.IsNullOrEmpty(problem.thumbnail_url));
        row.Say("title", ZadaruvQuestionBankData.TitleOf(problem));
        row.Say("chessCreateTime", time.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture));
        row.Child<Button>("favoriteLoader").Classes.Set("on", entry.IsFavourite);
        row.OnClick("favoriteLoader", () =>
        {
            if (ShowsFavourites)
                NewAlert.Confirm(StrUtil.GetStr("确定取消收藏此题？"), () => Data.CollectTheQuestion(problem));
            else
                Data.CollectTheQuestion(problem);
        });
        row.OnClick("preview", () =>
        {
            (Data.curDoingQuestion, Data.lastOffset) = (problem, list.Offset);
            AppUIManager.Inst.CreatSceneUI(SceneType.QuestionStudyScene);
        });
    }
}
