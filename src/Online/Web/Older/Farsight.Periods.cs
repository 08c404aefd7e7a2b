namespace Mochuan.Online.Web;

/// <summary>The logs of a period.</summary>
public static partial class Farsight
{
    /// <summary>Sends the log files of a period, without a text.</summary>
    public static Question<WebReply> StartPushLogByTime(Component owner, long pull_time, long begin_time, long end_time) =>
        PushLogRequest(owner, pull_time, begin_time, end_time, Log.GetLogFilesContentByTime(begin_time, end_time), "");
}
