using System.Globalization;
using System.Net.Http.Headers;

namespace Mochuan.Client.Web;

/// <summary>Sends a player's report of a fault together with the latest log files, and tells the player whether it has arrived.</summary>
public static class Farsight
{
    const int LogFiles = 10;

    /// <param name="begin_time">The period that the player means, in Unix seconds.</param>
    /// <param name="end_time">Its end.</param>
    /// <param name="content">What the player wrote.</param>
    public static async Task StartPushLogByFiles(long begin_time, long end_time, string content)
    {
        using var form = new MultipartFormDataContent();
        (string Name, object Value)[] fields =
        [
            ("version", UtilityTools.CurVersion), ("pull_time", CommonTool.DataTimeToUnixNow()), ("begin_time", begin_time), ("end_time", end_time),
            ("result", 0), ("uid", UserInfoData.Inst.Self.uid), ("content", content),
        ];
        foreach (var (name, value) in fields)
            form.Add(new StringContent(Convert.ToString(value, CultureInfo.InvariantCulture)!), $"\"{name}\"");
        var logs = new ByteArrayContent(CompressionHelper.Compress(Log.GetLastestFilesContent(LogFiles)));
        logs.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
        form.Add(logs, "\"log_file\"", "\"log_file.dat\"");
        // The collector does not read a boundary in quotes.
        var boundary = form.Headers.ContentType!.Parameters.First(parameter => parameter.Name == "boundary");
        boundary.Value = boundary.Value!.Trim('"');

        var reply = await WebClient.Inst.Send(
            HttpMethod.Post, GameUrlConfigManager.Inst.FarsightReportUrl, form, referer: ServiceSettings.Inst.Host(WebHost.Pages) + "/");
        if (reply.IsSuccess)
        {
            NewAlert.ShowAlert("反馈发送成功", AlertType.Ok);
            return;
        }
        var error = reply.IsConnected ? $"HTTP {reply.Status}" : StrUtil.GetStr("网络异常");
        Log.Error($"feedback error:{error}");
        NewAlert.ShowAlert(StrUtil.GetStr("反馈失败，请稍后再试，error：{0}", error), AlertType.Ok);
    }
}
