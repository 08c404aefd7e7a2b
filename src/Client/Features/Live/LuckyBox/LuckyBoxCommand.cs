using lucky_box_svr;
using static lucky_box_svr.LuckyBoxSvrClientMsgID;

namespace Mochuan.Client.Features.Live;

/// <summary>The requests to the lucky-box manager. Their replies come to <see cref="LuckyBoxService"/>.</summary>
public static partial class LuckyBoxCommand
{
    public static void AllInfoRequest() => SendMessageToLuckyBoxSvr(FETCH_LUCKY_BOX_INFO, new FetchLuckyBoxInfoRequest());

    public static void UseLuckyBoxRequest(long round, int useNum) =>
        SendMessageToLuckyBoxSvr(USE_LUCKY_BOX, new UseLuckyBoxRequest { lucky_box_round_key = new() { round_id = round }, use_box_num = useNum });

    public static void SUBSCRIBELuckyBoxRequest() => SendMessageToLuckyBoxSvr(SUBSCRIBE_LUCKY_BOX_INFO_CHANGE, new SubscribeLuckyBoxInfoChangeRequest());

    public static void UnSUBSCRIBELuckyBoxRequest() =>
        SendMessageToLuckyBoxSvr(UNSUBSCRIBE_LUCKY_BOX_INFO_CHANGE, new UnsubscribeLuckyBoxInfoChangeRequest());

    static void SendMessageToLuckyBoxSvr<T>(LuckyBoxSvrClientMsgID msgID, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg(
            (int)LuckyBoxSvrMgrClientMsgID.MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG,
            new LuckyBoxSvrMgrClientMsg { msg_id = (int)msgID, data = NetMessage.EncodeProto(request), session_id = QGWChannel.SlefAddClientSessionId() },
            ServerType.SVR_TYPE_LUCKY_BOX_SVR_MGR);
}
