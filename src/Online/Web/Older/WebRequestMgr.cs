namespace Mochuan.Online.Web;

/// <summary>A queue of requests, for one screen or service: one starts each frame, and ten run at once.</summary>
/// <param name="timeout">After so long a request counts as failed.</param>
public sealed class WebRequestMgr(TimeSpan? timeout = null)
{
    const int m_MaxCount = 10;

    static readonly TimeSpan DefaultTimeout = TimeSpan.FromSeconds(5);

    readonly Queue<WebRequestTask> m_TaskQue = new();
    readonly HashSet<object> running = [];
    bool isStarting;

    /// <summary>The answer comes in any case, also when the request failed; never after a <see cref="Reset"/> before its start.</summary>
    public void AddTask(WebRequestTask task)
    {
        m_TaskQue.Enqueue(task);
        if (!isStarting)
            World.Current.Root.Run(StartTasks());
    }

    public void AddTask(string url, Action<WebReply> finish) => AddTask(new(HttpMethod.Get, url, null, finish));

    /// <summary>Drops the queued requests. Running ones finish, and no longer count against the limit.</summary>
    public void Reset()
    {
        m_TaskQue.Clear();
        running.Clear();
    }

    IEnumerator<Wait> StartTasks()
    {
        isStarting = true;
        while (m_TaskQue.Count > 0)
        {
            if (running.Count < m_MaxCount)
                Start(m_TaskQue.Dequeue());
            yield return Wait.Frame;
        }
        isStarting = false;
    }

    async void Start(WebRequestTask task)
    {
        var slot = new object();
        running.Add(slot);
        var reply = await WebClient.Inst.Send(task.Type, task.Url, task.Body, timeout ?? DefaultTimeout);
        running.Remove(slot);
        task.Finish(reply);
    }
}
