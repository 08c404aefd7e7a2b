using Avalonia.Controls;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The awards that were claimed last.</summary>
public sealed class TaskDetailView : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://Task/TaskDetail";

    protected override void Bind(Template root)
    {
        root.OnClick("backButton", Back);
        root.Child<PagedList>("detaillist").MoreWanted += Load;
        Load();
    }

    async void Load()
    {
        var list = Root.Child<PagedList>("detaillist");
        list.ShowLoading();
        if (await TaskService.Inst.GetAwardLogList(this) is not { result: 0 or null } log)
        {
            list.ShowNoAnswer();
            return;
        }
        list.ShowRows(log.award, "ui://Task/TaskDetailRow", (row, award) =>
        {
            row.Child<TextBlock>("title").Text = award.award_description;
            row.Child<TextBlock>("datatime").Text = UtilityTools.GetDetailTime(award.task_datetime ?? 0);
            row.Child<TextBlock>("des").Text = StrUtil.GetStr("{0}墨币", StringHelper.FormatMoneyWithComma(award.task_award?.count ?? 0, withPlus: true));
        });
    }
}
