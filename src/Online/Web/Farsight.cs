namespace Mochuan.Online.Web;

/// <summary>Sends the report of a fault together with the latest log files.</summary>
public static partial class Farsight
{
    const int LogFiles = 10;

    /// <param name="owner">Who waits for the answer.</param>
    /// <param name="begin_time">The period that the player means, in Unix seconds.</param>
    /// <param name="end_time">Its end.</param>
    /// <param name="content">What the player wrote.</param>
    public static Question<WebReply> StartPushLogByFiles(Component owner, long begin_time, long end_time, string content) =>
        PushLogRequest(owner, CommonTool.DataTimeToUnixNow(), begin_time, end_time, Log.GetLastestFilesContent(LogFiles), content);

    /// <summary>The same for a report that names no period.</summary>
    public static Question<WebReply> StartPushLogByFiles(Component owner, string content) => StartPushLogByFiles(owner, 0, 0, content);

    static Question<WebReply> PushLogRequest(Component owner, long pull_time, long begin_time, long end_time, MemoryStream? logs, string content)
    {
        (string Name, object Value)[] fields =
        [
            ("version", UtilityTools.CurVersion), ("pull_time", pull_time), ("begin_time", begin_time), ("end_time", end_time),
            ("result", 0), ("uid", UserInfoData.Inst.Self.uid), ("content", content),
        ];
        return new Question<WebReply>(Answer().For(owner)).Saying(refusal => StrUtil.GetStr("反馈失败，请稍后再试，error：{0}", $"HTTP {refusal.Status}"));

        async Task<Answer<WebReply>> Answer()
        {
            var reply = await WebClient.Inst.PostForm(GameUrlConfigManager.Inst.FarsightReportUrl, fields, ("log_file", CompressionHelper.Compress(logs)));
            return reply.IsConnected ? new(reply, reply.IsSuccess ? 0 : reply.Status) : default;
        }
    }
}
