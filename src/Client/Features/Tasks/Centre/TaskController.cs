using Mochuan.Client.Features.Guess;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Keeps the user's tasks and waiting awards, and claims them. A list stays as it is when its request fails.</summary>
public sealed partial class TaskController : WatchedSingleton<TaskController>
{
    const double ResultSeconds = 1.5;

    int pendingTotal;
    bool isClaiming;

    /// <summary>Null until the first answer.</summary>
    public List<TaskCurInfo>? TaskCurInfoList { get; private set; }

    public List<TaskAwardRecord>? TaskAwardRecordlist { get; private set; }

    public string Description { get; private set; } = "";

    /// <summary>A list that was asked for did not come.</summary>
    public bool HasFailed { get; private set; }

    public static void OpenTaskResult(string text, double seconds = ResultSeconds) =>
        AppUIManager.Inst.OpenFGUIByWindow(new AwardView(Award.Told(text), []) { AutoCloseSeconds = seconds });

    /// <summary>The server's words in one line; of a text with a remark in brackets, only the first.</summary>
    public static string ClaimText(string desc) => desc.Split('\r', '\n', '@') is var lines && desc.Contains('(') ? lines[0] : string.Concat(lines);

    /// <summary>12345 is 1.2万: further digits are dropped.</summary>
    public static string NumberToString(long? count) => GuessData.getwan(count ?? 0).Replace(".0", "", StringComparison.Ordinal);

    /// <summary>The count of awards as last known. The tab bars get the new one when it has come.</summary>
    public int RefreshCount()
    {
        GetTaskAwardCount();
        return pendingTotal;
    }

    public async void GetTaskAwardCount()
    {
        if (await TaskService.GetTaskAwardCount(this) is { result: 0 or null } counts)
            SetCounts(counts.task_cur_award_count, counts.task_award_pending_count, counts.task_online_tree_pending);
    }

    public void TaskAwardCountNotice(TaskAwardCountNotify counts)
    {
        SetCounts(counts.task_cur_award_count, counts.task_award_pending_count, counts.task_online_tree_pending);
        if (SceneMgr.Inst.CurrentScene is TaskView)
            RequestLists();
    }

    public async void RequestLists()
    {
        HasFailed = false;
        RequestHistoryTaskAwardList();
        OnRequestCurTaskList(await TaskService.RequestCurTaskList(this));
    }

    public void OnRequestCurTaskList(FetchTaskCurStatusListResponse? reply)
    {
        if (reply is { result: 0 or null })
            (TaskCurInfoList, Description) = (reply.task_info, reply.task_desc ?? "");
        else
            HasFailed = true;
        TellChange();
    }

    public async void GetTaskAwardByBill(long bill)
    {
        if (!BeginClaim())
            return;
        var reply = await TaskService.GetTaskAwardByBill(this, bill);
        if (reply?.task_info is { } claimed)
            UpdateMultCurTaskInfo([claimed]);
        EndClaim(reply is not null, reply?.result, reply?.desc);
    }

    public async void GetCurAllTaskAward(IEnumerable<long> bills)
    {
        if (!BeginClaim())
            return;
        var reply = await TaskService.GetCurAllTaskAward(this, bills);
        if (reply is { task_info.Count: > 0 })
            TaskCurInfoList = reply.task_info;
        EndClaim(reply is not null, reply?.result, reply?.desc);
    }

    public async void GetTaskAward(long id)
    {
        if (!BeginClaim())
            return;
        var reply = await TaskService.GetTaskAward(this, id);
        TaskAwardRecordlist?.RemoveAll(award => award.award_id == reply?.award_id);
        EndClaim(reply is not null, reply?.result, reply?.desc);
    }

    public async void GetHistoryAllTaskAward(IEnumerable<long> ids)
    {
        if (!BeginClaim())
            return;
        var reply = await TaskService.GetHistoryAllTaskAward(this, ids);
        TaskAwardRecordlist?.RemoveAll(award => reply?.award_id.Contains(award.award_id ?? 0) == true);
        EndClaim(reply is not null, reply?.result, reply?.desc);
    }

    protected override void OnCreated() => this.Listen(eEventType.OnQGWChannelConnected, _ => GetTaskAwardCount());

    async void RequestHistoryTaskAwardList()
    {
        if (await TaskService.RequestHistoryTaskAwardList(this) is { result: 0 or null } reply)
            TaskAwardRecordlist = reply.award;
        else
            HasFailed = true;
        TellChange();
    }

    void UpdateMultCurTaskInfo(List<TaskCurInfo> newer) =>
        TaskCurInfoList = TaskCurInfoList?.ConvertAll(task => newer.Find(other => other.task_bill_id == task.task_bill_id) ?? task);

    void SetCounts(int? current, int? earlier, int? tree)
    {
        pendingTotal = (current ?? 0) + (earlier ?? 0) + (tree ?? 0);
        foreach (var bar in UI_FSceneBottom.OnStage)
            bar.SetTaskStatusChange(pendingTotal);
    }

    /// <summary>False while another claim waits for its answer.</summary>
    bool BeginClaim()
    {
        var wasFree = !isClaiming;
        isClaiming = true;
        return wasFree;
    }

    void EndClaim(bool isAnswered, int? result, string? desc)
    {
        isClaiming = false;
        GetTaskAwardCount();
        UserInfoData.Inst.UpdateSelfInfo();
        TellChange();
        if (!isAnswered)
        {
            Tips.Show(StrUtil.GetStr("领取失败"));
            // Only the answer may have been lost.
            RequestLists();
        }
        else if (result is 0 or null)
            OpenTaskResult(ClaimText(desc ?? ""));
        else
            Tips.Show(StrUtil.GetStr("领取失败:{0}", result));
    }
}
