using System.Globalization;
using System.Text;
using Common;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>Sending: each request waits a while for its reply.</summary>
public sealed partial class QGWChannel
{
    readonly List<PendingRequest> SendMsgList = [];
    readonly AwaitedCalls<(int ServerType, int MessageId)> requestCallbacks = new();
    int msgSeqCount;

    /// <summary>Sends a request whose reply goes to the service of its server type.</summary>
    public void SendMsg<T>(int msgid, T? request, int server_type, int? serverid, double outOfTime) where T : class, IExtensible
    {
        SendMsgList.Add(new PendingRequest(server_type, msgid, World.Current.Time + outOfTime));
        Send(msgid, request, server_type, serverid);
    }

    /// <summary>Sends a request and waits for its reply.</summary>
    public Awaited<IResponse> AsyncSendMsg<T>(int msgid, T? request, int server_type, int? serverid, double outOfTime) where T : class, IExtensible
    {
        var call = requestCallbacks.Add((server_type, msgid), outOfTime);
        Send(msgid, request, server_type, serverid);
        return call;
    }

    /// <summary>Forgets the requests under way: they get no time-out any more. Awaited ones keep theirs.</summary>
    public void ResetSendMsgList()
    {
        SendMsgList.Clear();
        delay.Clear();
    }

    void Send<T>(int msgid, T? request, int server_type, int? serverid) where T : class, IExtensible
    {
        var head = new QGWHead
        {
            message_id = (uint)msgid,
            uid = UserInfoData.Inst.Self.uid,
            client_type = (uint)CorvinCommon.GetClientType,
            account_type = (uint)CorvinCommon.PlatformInfo.AccountType,
            server_type = (uint)server_type,
            server_id = (uint?)serverid,
            client_version = UtilityTools.CurVersion,
            device_id = CommonTool.GetDeviceID(),
            channel_id = UtilityTools.CurChannelId,
            language = LanguageLoader.GetSeverDefineLanguageCode(),
            area_code = LanguageLoader.GetRegion(),
        };
        head.transport.Add(Encoding.UTF8.GetBytes(msgSeqCount++.ToString(CultureInfo.InvariantCulture)));
        // Nothing waits for a connection: what is sent without one is lost and gets its time-out.
        if (GatewayPacket.Build(head, request) is { } frame && link is { IsConnected: true })
            link.Send(frame);
    }

    void ReportOverTime()
    {
        var now = World.Current.Time;
        var expired = SendMsgList.FindAll(request => now > request.Deadline);
        SendMsgList.RemoveAll(request => now > request.Deadline);
        foreach (var request in expired)
        {
            LegacyQivwq.Log.Info($"UpdatePackageListTimer OverTime message_id: {request.MessageId} serverType: {request.ServerType}");
            var head = new QGWHead { server_type = (uint)request.ServerType, message_id = (uint)request.MessageId };
            onSortingQgwMessage(IResponse.OverTime, head, null);
        }
    }

    readonly record struct PendingRequest(int ServerType, int MessageId, double Deadline);
}
