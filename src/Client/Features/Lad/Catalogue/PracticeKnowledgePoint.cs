/*
 * Lists the knowledge points of one level and leads to their problems. AskForPoints fills the
 * given level object from the server, and SetKnowledgeList draws the rows from it. Later changes
 * in PracticeTypeController only redraw, which moves the icon and the finish marks without a new
 * request.
 */
namespace Mochuan.Client.Features.Lad;

/// <summary>The knowledge points of a level.</summary>
public sealed class PracticeKnowledgePoint(PracticeLevelInfo level) : FGUIWindowBaseView
{
    /// <summary>
    /// Turns a row's index into a scroll offset, index 4 into 480, so it has to agree with the
    /// height of KnowledgeItem.
    /// </summary>
    const double RowHeight = 120;

    PagedList list = null!;

    protected override string TemplateAddress => "ui://LADPractice/PracticeKnowledgePoint";

    public void SetKnowledgeList() => list.ShowRows(level.PracticeLevelKnowledgePoints, "ui://LADPractice/KnowledgeItem", (row, point) =>
    {
        row.Say("title", point.KnowledgePointName);
        row.Say("count", StrUtil.GetStr("{0}题", point.Count));
        row.SetGObjectVisble("icon", point.KnowledgePointId == level.last_knowledge_id);
        row.SetGObjectVisble("finish", point.is_all_finish);
        row.OnClick("point", () =>
        {
            // Comes before the window, which loads its problems from the current point.
            PracticeTypeController.Inst.SetCurrentKnowledgePoint(point);
            AppUIManager.Inst.OpenFGUIByWindow(new PracticeChess());
        });
    });

    protected override void Bind(Template root)
    {
        list = root.Child<PagedList>("knowledgePointList");
        list.MoreWanted += AskForPoints;
        root.Say("titleText", level.Name);
        root.OnClick("backBtn", Close);
        root.OnClick("vipbutton", () => LadShowVip.OpenVip());
        UserInfoData.Inst.Watch(this, SetVip);
        PracticeTypeController.Inst.WhenChanged(this, SetKnowledgeList);
        AskForPoints();
    }

    void SetVip() => Root.SetGObjectVisble("vipbutton", !User.IsMember);

    async void AskForPoints()
    {
        if (await ExercisesCommand.GetKnowledgePointListRequest(this, level.Level).In(list) is not { } reply)
            return;
        // The points are built anew, so problems loaded into the former ones are no longer reached
        // from the level.
        level.PracticeLevelKnowledgePoints = reply.list.ConvertAll(info => new PracticeLevelKnowledgePoint(info, level));
        level.last_knowledge_id = reply.last_knowledge_id ?? 0;
        SetKnowledgeList();
        // Set after the rows are drawn, as the offset refers to them.
        list.Offset = RowHeight * reply.list.FindIndex(info => info.knowledge_id == level.last_knowledge_id);
    }
}
