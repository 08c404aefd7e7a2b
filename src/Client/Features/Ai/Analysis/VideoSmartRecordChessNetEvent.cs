using VideoSmartRecordChessSvr;

namespace Mochuan.Client.Features.Ai;

/// <summary>The server that records games from a video. The client asks nothing of it, and only tells of its refusals.</summary>
static class VideoSmartRecordChessNetEvent
{
    public static void Process(int result, int msgID, byte[]? body)
    {
        Log.Info($"VideoSmartRecordChessNetEvent msgID: {msgID} result: {result}");
        if (result != 0 && msgID == (int)VsrcsvrMessageID.VSRC_REQUEST_USE_VIDEO_FEATURE)
            NewAlert.ShowAlert(StrUtil.GetStr("请求失败！") + result, AlertType.Ok);
        else if (result != 0 && msgID == (int)VsrcsvrMessageID.VSRC_REQUEST_ASK_ISNEED_USE_MONEY)
            NewAlert.ShowAlert(StrUtil.GetStr("请求失败") + result, AlertType.Ok);
    }
}
