namespace Mochuan.Online.Web;

public static partial class VSDKService
{
    public const int MailGoldReply = 691;
    const int LoginProgress = 60, RecordReply = 272, RichCommentsReply = 1203, LoginPercent = 85;

    /// <summary>Takes a reply by the command id of its request. An empty one is a request that failed.</summary>
    public static void OnWWWHTTPCallBack(int msgID, string respone)
    {
        if (respone == "")
            Log.Error($"OnWWWHTTPCallBack msgID: {msgID} respone is null");
        var sameEvent = (VSDKMessageEvnet)msgID;
        switch (msgID)
        {
            case LoginProgress:
                Msgs.Inst.Send(VSDKMessageEvnet.OnloginLodingInfo, LoginPercent);
                break;
            case RecordReply:
                TakeRecord(respone).Forget();
                break;
            case (int)VSDKMessageEvnet.OnVSDKCGIQeruyChessPlayerInfo:
                OnCGIQeruyChessPlayerInfo(respone);
                break;
            // A name check is handed on also when it has failed; a registration is not.
            case (int)VSDKMessageEvnet.OnCGIRegisterPlayerInfo or RichCommentsReply when respone == "":
                break;
            case >= (int)VSDKMessageEvnet.OnCGIRegisterPlayerInfo and <= (int)VSDKMessageEvnet.OnCGICheckAutoRegisterName:
                Msgs.Inst.Send(sameEvent, CGIMaker.PaserRegisterName(respone));
                break;
            case MailGoldReply:
                Msgs.Inst.Send(VSDKMessageEvnet.OnVSDKFriendMailReaded, CGIMaker.PaserRevDonner(respone));
                break;
            case (int)VSDKMessageEvnet.OnCGIRequestBetHistory:
                Msgs.Inst.Send(sameEvent, respone);
                break;
            case RichCommentsReply:
                RoomManage.getChessbookRoom.GetChessData().ParseMainBranchRichCommentFromJsonUTF8(respone);
                break;
            default:
                Log.Error($"OnWWWHTTPCallBack msgID: {msgID} unhandle");
                break;
        }
    }

    static async Task TakeRecord(string respone)
    {
        if (await OnCGIDownloadPCChessManual(AppData.Inst.RecordChessID, respone) is { } record)
            AppData.Inst.Record = record;
    }
}
