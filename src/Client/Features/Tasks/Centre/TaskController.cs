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
        new AwardView(Award.Told(text), []) { AutoCloseSeconds = seconds }.Open();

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
        if ((await TaskService.GetTaskAwardCount(this).Quietly()).Reply is { } counts)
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
        OnRequestCurTaskList((await TaskService.RequestCurTaskList(this).Quietly()).Reply);
    }

    public void OnRequestCurTaskList(FetchTaskCurStatusListResponse? reply)
    {
        if (reply is not null)
            (TaskCurInfoList, Description) = (reply.task_info, reply.task_desc ?? "");
        else
            HasFailed = true;
        TellChange();
    }

    public void GetTaskAwardByBill(long bill) => Claim(() => TaskService.GetTaskAwardByBill(this, bill), reply =>
    {
        if (reply.task_info is { } claimed)
            UpdateMultCurTaskInfo([claimed]);
        return reply.desc;
    });

    public void GetCurAllTaskAward(IEnumerable<long> bills) => Claim(() => TaskService.GetCurAllTaskAward(this, bills), reply =>
    {
        if (reply.task_info.Count > 0)
            TaskCurInfoList = reply.task_info;
        return reply.desc;
    });

    public void GetTaskAward(long id) => Claim(() => TaskService.GetTaskAward(this, id), reply =>
    {
        TaskAwardRecordlist?.RemoveAll(award => award.award_id == reply.award_id);
        return reply.desc;
    });

    public void GetHistoryAllTaskAward(IEnumerable<long> ids) => Claim(() => TaskService.GetHistoryAllTaskAward(this, ids), reply =>
    {
        TaskAwardRecordlist?.RemoveAll(award => reply.award_id.Contains(award.award_id ?? 0));
        return reply.desc;
    });

    protected override void OnCreated() => this.Listen(eEventType.OnQGWChannelConnected, _ => GetTaskAwardCount());

    async void RequestHistoryTaskAwardList()
    {
        if ((await TaskService.RequestHistoryTaskAwardList(this).Quietly()).Reply is { } reply)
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

    /// <summary>Claims unless another claim waits for its answer.</summary>
    /// <param name="take">Notes what has been claimed, and gives the server's words for it.</param>
    async void Claim<TReply>(Func<Question<TReply>> ask, Func<TReply, string?> take) where TReply : class
    {
        if (isClaiming)
            return;
        isClaiming = true;
        var answer = await ask();
        isClaiming = false;
        GetTaskAwardCount();
        UserInfoData.Inst.UpdateSelfInfo();
        if (answer.Reply is not { } reply)
        {
            // Only the answer may have been lost.
            RequestLists();
            return;
        }
        var words = take(reply);
        TellChange();
        OpenTaskResult(ClaimText(words ?? ""));
    }
}
