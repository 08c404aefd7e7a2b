namespace Mochuan.Client.Features.Tasks;

/// <summary>The awards that were claimed last.</summary>
public sealed class TaskDetailView : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://Task/TaskDetail";

    public void ShowAwards(List<proto.task.TaskAwardRecord> awards) =>
        Root.Child<PagedList>("detaillist").ShowRows(awards, "ui://Task/TaskDetailRow", (row, award) =>
        {
            row.Say("title", award.award_description);
            row.Say("datatime", UtilityTools.GetDetailTime(award.task_datetime ?? 0));
            row.Say("des", StrUtil.GetStr("{0}墨币", StringHelper.FormatMoneyWithComma(award.task_award?.count ?? 0, withPlus: true)));
        });

    protected override void Bind(Template root)
    {
        root.OnClick("backButton", Back);
        root.Child<PagedList>("detaillist").MoreWanted += Load;
        Load();
    }

    async void Load()
    {
        if (await TaskService.GetAwardLogList(this).In(Root.Child<PagedList>("detaillist")) is { } log)
            ShowAwards(log.award);
    }
}
