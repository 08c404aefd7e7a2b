using Common;

namespace Mochuan.Online.Net;

/// <summary>Sending: each request waits a while for its reply.</summary>
public sealed partial class QGWChannel
{
    static long sessionsIssued;

    int msgSeqCount;

    /// <summary>A number that no other request of this user has had.</summary>
    public static long SlefAddClientSessionId() => UtilityTools.GetMillSecondsTimeStamp() * 10000 + Interlocked.Increment(ref sessionsIssued) - 1;

    /// <summary>What an awaited call and its reply are known by.</summary>
    public static long ToLong(int serverType, int messageId) => (long)serverType << 32 | (uint)messageId;

    /// <summary>Sends a request whose reply goes to the service of its server type.</summary>
    public void SendMsg<T>(int msgid, T? request, int server_type, int? serverid, double outOfTime) where T : class, IExtensible
    {
        var number = RepeatedRequests.NumberFor(server_type, msgid);
        if (number <= 0)
        {
            if (outOfTime > ChannelMgr.Unanswered)
                AddMsgToTimer(server_type, msgid, outOfTime, number);
            else
                // Nobody waits: what comes all the same is taken like a push.
                number = 0;
            SendOnce(number);
            return;
        }
        var cause = World.Current.CauseOfAnswer();
        requestCallbacks.Add(ToLong(server_type, msgid), request, outOfTime, SendOnce, number, body =>
        {
            // After a logout nobody is left to hear of it.
            if (Status != ChannelStatus.IsDisable)
                onSortingQgwMessage(
                    body is null ? ErrorCode.OverTime : 0, new QGWHead { server_type = (uint)server_type, message_id = (uint)msgid }, body, cause());
        });

        void SendOnce(long sent)
        {
            var head = NextHead(msgid, server_type, serverid, sent);
            head.device_id = CommonTool.GetDeviceID();
            Send(head, request);
        }
    }

    /// <summary>Sends a request whose reply goes to its caller alone. The reply has the request's id unless another is named.</summary>
    public Question<TReply> Ask<T, TReply>(Component owner, int msgid, T? request, int server_type, int? serverid, double outOfTime, int? replyId = null)
        where T : class, IExtensible where TReply : class, IReply => requestCallbacks.Ask<T, TReply>(
            owner, ToLong(server_type, replyId ?? msgid), request, outOfTime,
            number => Send(NextHead(msgid, server_type, serverid, number), request), RepeatedRequests.NumberFor(server_type, msgid));

    QGWHead NextHead(int msgid, int server_type, int? serverid, long number) => new()
    {
        message_id = (uint)msgid,
        sequence_id = number == 0 ? null : number,
        uid = UserInfoData.Inst.Self.uid,
        client_type = (uint)CorvinCommon.GetClientType,
        account_type = (uint)CorvinCommon.PlatformInfo.AccountType,
        server_type = (uint)server_type,
        server_id = (uint?)serverid,
        transport = { Encoding.UTF8.GetBytes(msgSeqCount++.ToString(CultureInfo.InvariantCulture)) },
        client_version = UtilityTools.CurVersion,
        channel_id = UtilityTools.CurChannelId,
        language = LanguageLoader.GetSeverDefineLanguageCode(),
        area_code = LanguageLoader.GetRegion(),
    };

    void Send<T>(QGWHead head, T? request) where T : class, IExtensible
    {
        if (GatewayPacket.Build(head, request) is { } frame)
            Send(frame);
    }

    void UpdatePackageListTimer()
    {
        // After a logout nobody is left to hear of it.
        while (Status != ChannelStatus.IsDisable && TakeOverTime() is { } request)
        {
            Log.Info($"UpdatePackageListTimer OverTime message_id: {request.messageId} serverType: {request.svrType}");
            onSortingQgwMessage(ErrorCode.OverTime, new QGWHead { server_type = (uint)request.svrType, message_id = (uint)request.messageId }, null, request.Cause());
        }
    }
}
