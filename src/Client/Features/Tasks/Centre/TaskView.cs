using proto.task;
using static proto.task.EnumTaskStatus;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The task centre: the tasks of the day, of the week and the month, and the awards left from earlier ones.</summary>
public sealed class TaskView : EventViewSceneBase
{
    const int DayTab = 0, WeekTab = 1, HistoryTab = 2;
    const double TreeSeconds = 5;

    /// <summary>The tasks about stakes, which a store's reviewer is not shown.</summary>
    static readonly long?[] HiddenInReview = [3, 5, 6, 13, 14, 17, 25, 31, 32];

    int tab;

    public override string SceneName => SceneType.TaskScene;

    static TaskController Tasks => TaskController.Inst;

    static List<TaskAwardRecord> History => Tasks.TaskAwardRecordlist ?? [];

    public void ShowLottery(lottery_svr.GetLotterySummaryResponse summary)
    {
        // Dark is what waits for the user.
        Root.Child<Border>("lottery").Classes.Set("night", summary.total_medal_count > 0);
        Root.Say("totalMedalCount", StrUtil.GetStr("剩余{0}次机会", summary.total_medal_count ?? 0));
        Root.Child<IconText>("jackpot").Text = StrUtil.GetStr("共有{0}墨币", TaskController.NumberToString(summary.jackpot));
        Root.Child<IconText>("jackpot").IsVisible = true;
    }

    protected override void Bind(Template root)
    {
        _ = new Choice(root.Child<UniformGrid>("tabs"), page =>
        {
            tab = page;
            ShowTasks();
        });
        root.Child<RadioButton>("weekButton").IsVisible = !AppData.Inst.ThisVersionIOSInReview;
        root.Child<ListNotice>("notice").Retry += Refresh;
        root.OnClick("getAllBtn", ClaimAll);
        root.OnClick("detailButton", () => AppUIManager.Inst.OpenFGUIByWindow(new TaskDetailView()));
        root.OnClick("descriptionButton", () => HelpTips.Show(Tasks.Description, StrUtil.GetStr("任务说明")));
        root.OnClick("taskTree", () => AppUIManager.Inst.CreatSceneUI(SceneType.GoldFarmScene));
        root.OnClick("luckyCom", () => AppUIManager.Inst.OpenFGUIByWindow(new LotteryView { OnClosed = AskForLottery }));

        Tasks.Watch(this, ShowTasks);
        var farm = GoldFarmController.Inst;
        farm.OnTreeStatusUpdateEvent += ShowTree;
        WhenDestroyed(() => farm.OnTreeStatusUpdateEvent -= ShowTree);
        ShowTree();
    }

    protected override void OnStarted()
    {
        Refresh();
        this.EachDay(Refresh);
        Repeat(0, TreeSeconds, GoldFarmController.Inst.RequestTreeStatus);
        this.Listen(eEventType.OnQGWChannelConnected, _ => Refresh());
    }

    static List<TaskCurInfo> Of(TaskType type) => (Tasks.TaskCurInfoList ?? []).FindAll(task =>
        task.type == (long)type && !(AppData.Inst.ThisVersionIOSInReview && HiddenInReview.Contains(task.tid)));

    static List<TaskCurInfo> OfTab(int tab) => tab == DayTab ? Of(TaskType.TASK_TYPE_DAY) : [.. Of(TaskType.TASK_TYPE_WEEK), .. Of(TaskType.TASK_TYPE_MONTH)];

    static int ReadyIn(int tab) => tab == HistoryTab ? History.Count : OfTab(tab).Count(task => task.task_status == TASK_STATUS_CANRECEIVE);

    static ClaimRow Row(TaskAwardRecord award) => new(
        TaskDestinations.Icon(award.task_id), award.award_description ?? "", "+" + TaskController.NumberToString(award.task_award?.count),
        ClaimState.Ready, () => Tasks.GetTaskAward(award.award_id ?? 0))
    {
        Note = UtilityTools.GetDetailTime(award.task_datetime ?? 0),
    };

    ClaimRow Row(TaskCurInfo task)
    {
        var state = task.task_status switch
        {
            TASK_STATUS_CANRECEIVE => ClaimState.Ready,
            TASK_STATUS_FINISHED => ClaimState.Claimed,
            _ => ClaimState.Open,
        };
        return new(
            TaskDestinations.Icon(task.tid),
            $"{task.task_name} ({TaskController.NumberToString(task.cur_finish_count)}/{TaskController.NumberToString(task.cur_sub_cfg_count)})",
            "+" + TaskController.NumberToString(task.sub_award?.award.FirstOrDefault()?.count),
            state,
            state == ClaimState.Ready ? () => Tasks.GetTaskAwardByBill(task.task_bill_id ?? 0) : () => TaskDestinations.Go(this, task.tid))
        {
            Tags = task.goldvip_award_multiple >= 1
                ? [StrUtil.GetStr("黄金x{0}", task.goldvip_award_multiple), StrUtil.GetStr("白金x{0}", task.whitegoldvip_award_multiple)]
                : [],
        };
    }

    void Refresh()
    {
        Tasks.RequestLists();
        AskForLottery();
        ShowTasks();
    }

    async void AskForLottery()
    {
        if ((await LotteryService.GetLotterySummaryRequest(this).Quietly()).Reply is { } summary)
            ShowLottery(summary);
    }

    void ShowTasks()
    {
        Root.Pages("TabType").Page = tab;
        var rows = tab == HistoryTab ? History.ConvertAll(Row) : Of(tab == DayTab ? TaskType.TASK_TYPE_DAY : TaskType.TASK_TYPE_WEEK).ConvertAll(Row);
        var monthly = tab == WeekTab ? Of(TaskType.TASK_TYPE_MONTH).ConvertAll(Row) : [];
        Root.Child<ItemsControl>("tasklist").RefillRows(rows, ClaimRow.Address, ClaimRow.Show);
        Root.Child<ItemsControl>("monthlist").RefillRows(monthly, ClaimRow.Address, ClaimRow.Show);
        Root.Child<Control>("lists").IsVisible = rows.Count + monthly.Count > 0;
        Root.Child<Badge>("dayCount").Count = ReadyIn(DayTab);
        Root.Child<Badge>("weekCount").Count = ReadyIn(WeekTab);
        Root.Child<Badge>("historyCount").Count = ReadyIn(HistoryTab);
        Root.Child<Button>("getAllBtn").IsEnabled = ReadyIn(tab) > 0;

        var notice = Root.Child<ListNotice>("notice");
        if (tab == HistoryTab ? Tasks.TaskAwardRecordlist is not null : Tasks.TaskCurInfoList is not null)
            notice.ShowCount(rows.Count + monthly.Count);
        else if (Tasks.HasFailed)
            notice.ShowNoAnswer();
        else
            notice.ShowLoading();
    }

    void ShowTree()
    {
        var tree = GoldFarmController.Inst.Tree;
        Root.Child<Picture>("treePicture").Address = tree.Picture;
        Root.Say("treeAward", tree.Brief);
        Root.Child<Control>("treeRipe").IsVisible = tree.IsRipe;
        Root.Child<IconText>("treeCoins").Text = StrUtil.GetStr("{0}墨币", TaskController.NumberToString(tree.Coins));
        Root.Child<IconText>("treeCoins").IsVisible = tree.Coins > 0;
    }

    void ClaimAll()
    {
        if (tab == HistoryTab)
            Tasks.GetHistoryAllTaskAward(History.Select(award => award.award_id ?? 0));
        else
            Tasks.GetCurAllTaskAward(OfTab(tab).Select(task => task.task_bill_id ?? 0));
    }
}
