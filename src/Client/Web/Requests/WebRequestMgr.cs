namespace Mochuan.Client.Web;

/// <summary>A queue of downloads, for one screen or service: one starts each frame, and ten run at once.</summary>
/// <param name="patience">After so long a download counts as failed.</param>
public sealed class WebRequestMgr(TimeSpan? patience = null)
{
    const int m_MaxCount = 10;

    static readonly TimeSpan UsualPatience = TimeSpan.FromSeconds(5);

    readonly Queue<(string Url, Action<WebReply> Finish)> m_TaskQue = new();
    readonly HashSet<object> running = [];
    bool isStarting;

    /// <summary>The answer comes in any case, also when the download failed; never after a <see cref="Reset"/> before its start.</summary>
    public void AddTask(string url, Action<WebReply> finish)
    {
        m_TaskQue.Enqueue((url, finish));
        if (!isStarting)
            World.Current.Root.Run(StartTasks());
    }

    /// <summary>Drops what still waits. What runs already comes to its end, beside the ten that may start from now on.</summary>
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

    async void Start((string Url, Action<WebReply> Finish) task)
    {
        var slot = new object();
        running.Add(slot);
        var reply = await WebClient.Inst.Get(task.Url, patience ?? UsualPatience);
        running.Remove(slot);
        task.Finish(reply);
    }
}
