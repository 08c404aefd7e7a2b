/*
 * Fills the problems tab with levels, the day's count and buttons to the other features. Bind
 * wires the buttons and watches, then asks for the levels; the same reply feeds the rows and,
 * through PracticeTypeController, the day's count. AskForCount repeats the request for the count
 * alone. A random run is fetched first and handed to the controller before the practice window
 * opens, because that window works on the controller's shared run.
 */
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Lad;

/// <summary>The problems tab: the levels, and the ways to everything else that has to do with problems.</summary>
public sealed class PracticeType : EventViewSceneBase
{
    /// <summary>
    /// The highest picture number: index 0 gives level-1, index 8 gives level-9, and later levels
    /// keep level-9. The guide row uses level-0.
    /// </summary>
    const int LevelPictures = 9;

    ListNotice notice = null!;
    /// <summary>
    /// True while a random run is being fetched, so that a second tap does not ask for another.
    /// </summary>
    bool isStarting;

    public override string SceneName => SceneType.LADScene;

    /// <summary>The picture that gains a stone with each level.</summary>
    public static string LevelPicture(int index) => $"ui://Lad/level-{Math.Min(index + 1, LevelPictures)}";

    public void SetTypeList(IReadOnlyList<PracticeLevelInfo> levels)
    {
        notice.ShowCount(levels.Count);
        Root.Child<ItemsControl>("typeList").RefillRows(levels.Index(), "ui://LADPractice/TypeItem", (row, entry) =>
        {
            var level = entry.Item;
            row.Child<Picture>("picture").Address = LevelPicture(entry.Index);
            row.Say("type", level.Name);
            row.Say("title", level.desc);
            row.Say("count", StrUtil.GetStr("{0}题", level.count));
            // The level object itself is passed on, and the window stores the knowledge points in
            // it.
            row.OnClick("level", () => AppUIManager.Inst.OpenFGUIByWindow(new PracticeKnowledgePoint(level)));
        });
    }

    protected override void Bind(Template root)
    {
        notice = root.Child<ListNotice>("notice");
        notice.Retry += AskForLevels;
        root.OnClick("LADGo", StartRandomRun);
        root.OnClick("LADChallenge", () => AppUIManager.Inst.OpenFGUIByWindow(new ChallengeLevelView()));
        root.OnClick("LADBattle", LADChoiceView.Open);
        root.OnClick("LADLibrary", () => LADListView.Open(LADListstatus.LadList));
        root.OnClick("LADBank", () => ZadaruvQuestionBankTabListView.Open());
        ShowGuide(root.Child<Template>("guide"));
        root.OnClick("NetLesson", () => UNIWebView.OpenUrl(ShopHelp.NetLessonUrl(openStudyStatus: 0, goodsId: 0)));
        root.Pages("IsCanPayNetLesson").Page = AppData.Inst.ThisVersionInReview ? 1 : 0;
        Object.Add(new MembershipStrip(root.Child<Template>("membership")));
        // The line depends on two sources, the count in the controller and the membership in the
        // user's data, so both are watched.
        PracticeTypeController.Inst.WhenChanged(this, ShowAnswerDay);
        UserInfoData.Inst.Watch(this, ShowAnswerDay);
        UI_FSceneBottom.MarkAsSeen(UI_FSceneBottom.LADTab);
        AskForLevels();
        this.EachDay(AskForCount);
    }

    /// <summary>Members have no limit.</summary>
    void ShowAnswerDay()
    {
        var practice = PracticeTypeController.Inst;
        // Blank until the server has told the count. With 3 done and a limit of 10 it reads
        // "今天已做3/10题", for a member "今天已做3题".
        Root.Say("answerDay", practice.answer_count_day is not { } done ? ""
            : User.isAnyVip ? StrUtil.GetStr("今天已做{0}题", done)
            : StrUtil.GetStr("今天已做{0}/{1}题", done, practice.answer_limit_day));
    }

    async void AskForLevels()
    {
        // Without a reply the rows and the count stay as they were; the notice's Retry calls this
        // method again.
        if (await ExercisesCommand.GetListRequest(this).In(notice) is not { } reply)
            return;
        PracticeTypeController.Inst.SetPracticeInfo(reply);
        SetTypeList(reply.list.ConvertAll(level => new PracticeLevelInfo(level)));
    }

    /// <summary>The levels stay as they are, whether an answer comes or not.</summary>
    async void AskForCount()
    {
        if (await ExercisesCommand.GetListRequest(this).Quietly() is { Reply: { } reply })
            PracticeTypeController.Inst.SetPracticeInfo(reply);
    }

    /// <summary>The rules come before the first level, and need no server.</summary>
    static void ShowGuide(Template row)
    {
        row.Child<Picture>("picture").Address = "ui://Lad/level-0";
        row.Say("type", StrUtil.GetStr("围棋规则"));
        row.Say("title", StrUtil.GetStr("从落子到数棋"));
        // GetMAXLADIndex is the last index, so one is added for the count: 9 gives 10 lessons.
        row.Say("count", StrUtil.GetStr("{0}课", GuideView.Course().GetMAXLADIndex + 1));
        row.OnClick("level", SceneBottomFunctionHandler.JiaoxueClickHandler);
    }

    async void StartRandomRun()
    {
        if (isStarting)
            return;
        isStarting = true;
        // A failure or an empty batch has already been told to the user by the controller and
        // comes back as an empty list, so the return below can be silent.
        var problems = await PracticeTypeController.Inst.GetRandExercisesListRequest(this);
        isStarting = false;
        // A window that was opened meanwhile may have a run of its own.
        if (problems.Count == 0 || AppUIManager.Inst.HasPanel)
            return;
        // Replaces the shared run, clears the current knowledge point and goes to the first
        // problem. Doing so under an open window would take its run away.
        PracticeTypeController.Inst.SetRandExercises(problems);
        AppUIManager.Inst.OpenFGUIByWindow(new LadPractice());
    }
}
