/*
 * Shows the loaded problems of the current knowledge point as tiles and opens the practice screen
 * at the one tapped. Load asks PracticeTypeController for pages, which go into the shared run, and
 * SetChessList redraws from that run. The controller's change notices lead to the same redraw, so
 * progress made on the practice screen shows up here. A knowledge point must be set in the
 * controller before the window opens.
 */
using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>The problems of the current knowledge point. It opens at the one done last and loads more at either end.</summary>
public sealed class PracticeChess : FGUIWindowBaseView
{
    readonly PracticeTypeController catalogue = PracticeTypeController.Inst;

    /// <summary>The ends of the list at which the server has no more.</summary>
    readonly HashSet<ExercisesPage> ends = [];
    PagedList list = null!;
    /// <summary>
    /// The run drawn last, compared by reference: the controller makes a new list for each
    /// knowledge point, while pages are added to the same one.
    /// </summary>
    List<Exercises>? shown;
    /// <summary>
    /// The problem that headed the list when last drawn. Its new index tells how many came in
    /// front, and only whole rows of them move the offset.
    /// </summary>
    Exercises? first;
    bool isLoading, isOpening;

    protected override string TemplateAddress => "ui://LADPractice/PracticeChess";

    public void SetChessList()
    {
        if (catalogue.CurrentKnowledgePoint is not { } point)
            return;
        // The practice screen may have gone on into the next knowledge point.
        if (shown != catalogue.Problems)
        {
            ends.Clear();
            list.ShowLoading();
        }
        shown = catalogue.Problems;
        Root.Say("title", point.KnowledgePointName);
        list.ShowTiles(shown.Select(problem => Tile(problem, point)), hasMore: !ends.Contains(ExercisesPage.After) && shown.Count < point.Count);
        // Rows that came in front must not push away what is being looked at.
        if (first is not null && shown.IndexOf(first) is > 0 and var added)
            list.Offset += added / ProblemTiles.Columns * ProblemTiles.RowHeight;
        // Renewed only now, because the test above needs the former head.
        first = shown.FirstOrDefault();
    }

    protected override void Bind(Template root)
    {
        list = root.Child<PagedList>("chessList");
        // An empty run means that the first page has not arrived, so there is no last problem to
        // count from.
        list.MoreWanted += () => Load(catalogue.Problems.Count == 0 ? ExercisesPage.First : ExercisesPage.After);
        list.AddHandler(ScrollViewer.ScrollChangedEvent, (_, scroll) =>
        {
            if (scroll.OffsetDelta.Y < 0 && list.Offset == 0)
                Load(ExercisesPage.Before);
        });
        root.Say("title", catalogue.CurrentKnowledgePoint?.KnowledgePointName ?? "");
        root.OnClick("backBtn", Close);
        catalogue.WhenChanged(this, SetChessList);
        UserInfoData.Inst.WhenChanged(this, SetChessList);
        list.ShowLoading();
    }

    protected override void OnStarted() => Load(ExercisesPage.First);

    async void Load(ExercisesPage page)
    {
        // Before counts from the first loaded problem, so it needs a run that is not empty.
        if (isLoading || ends.Contains(page) || (page == ExercisesPage.Before && catalogue.Problems.Count == 0))
            return;
        isLoading = true;
        // Null means that the request failed, zero that it brought nothing new. The extra request
        // below does not change this count.
        var count = await catalogue.GetExercisesListRequest(page).For(this);
        // A list that is too short to be scrolled would never reach its top.
        if (page == ExercisesPage.First && count > 0)
            await catalogue.GetExercisesListRequest(ExercisesPage.Before).For(this);
        isLoading = false;
        if (count is null)
        {
            list.ShowNoAnswer();
            return;
        }
        // An empty first page has nothing after it either, so it closes the lower end. First
        // itself is never entered and can be asked for again.
        if (count == 0)
            ends.Add(page == ExercisesPage.Before ? page : ExercisesPage.After);
        // If nothing was drawn yet, SetChessList would otherwise take this for another run and
        // clear the end just noted.
        shown = catalogue.Problems;
        SetChessList();
    }

    ProblemTiles.Tile Tile(Exercises problem, PracticeLevelKnowledgePoint point)
    {
        // The first match wins: a locked problem shows its lock even when solved.
        var mark = problem switch
        {
            { Islock: true } => ProblemTiles.Mark.Locked,
            { IsSolved: true } => ProblemTiles.Mark.Right,
            { finish: F_FINISH_STATE.FFS_WRONG } => ProblemTiles.Mark.Wrong,
            _ => ProblemTiles.Mark.None,
        };
        return new(problem.ChessBook, $"{problem.Eid}", mark, () => Open(problem), IsLast: problem.Eid == point.last_eid);
    }

    async void Open(Exercises problem)
    {
        if (isOpening)
            return;
        if (!User.isAnyVip)
        {
            isOpening = true;
            var answer = await ExercisesCommand.GetCheckExercisesRequest(this, problem.Eid, F_CheckExerciseScene.FCES_EXERCISES_LIST).Quietly();
            isOpening = false;
            if (answer.Reply is null)
            {
                ExercisesRefusal.Show(answer.Code, answer.Refusal?.result_desc);
                return;
            }
        }
        // Looked up after the wait, since a page put in front shifts the places: index 3 becomes
        // 23 after 20 new problems. If the run was replaced meanwhile, the problem is not found
        // and nothing opens.
        if (catalogue.Problems.IndexOf(problem) is not (>= 0 and var index))
            return;
        catalogue.CurrentIndex = index;
        AppUIManager.Inst.OpenFGUIByWindow(new LadPractice());
    }
}
