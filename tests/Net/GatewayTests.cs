using Mochuan.Client.App;
using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;
using QGW;

namespace Mochuan.Tests.Net;

public sealed class GatewayTests : IDisposable
{
    readonly ServiceOnThisMachine service = new();
    readonly Counting counting = new();

    public GatewayTests() => service.Gateway.Add(counting);

    public void Dispose() => service.Dispose();

    [Fact]
    public void Requests_and_pushes_arrive_once_and_in_order()
    {
        const int Count = 10_000;
        var (replies, pushes) = (new List<long?>(), new List<long?>());
        SignIn(7);
        for (var number = 0; number < Count; number++)
            Ask(number, reply => replies.Add(reply?.client_time));
        // The same way as a push: it has the id of no request.
        ChannelMgr.Inst.SendQGWChannelMsgCallback<HeartBeatRequest, HeartBeatRequest>(
            Counting.Push, null, counting.ServerType, (_, push) => pushes.Add(push?.client_time));

        service.Until(() => replies.Count == Count && pushes.Count == Count);
        Assert.Equal(Enumerable.Range(0, Count).Select(number => (long?)number), replies);
        Assert.Equal(replies, pushes);
    }

    [Fact]
    public void Every_request_ends_with_its_reply_or_with_a_time_out()
    {
        SignIn(7);
        service.Gateway.Faults.Loses = (_, messageId) => messageId != 5;
        var results = new List<int>();
        ChannelMgr.Inst.SendQGWChannelMsgCallback<HeartBeatRequest, HeartBeatRequest>(
            Counting.Request, new() { client_time = 1 }, counting.ServerType, (result, reply) => results.Add(reply == null ? result : 0));
        var replaced = ChannelMgr.Inst.AsySendQGWChannelMsg(2, new HeartBeatRequest(), counting.ServerType);
        var last = ChannelMgr.Inst.AsySendQGWChannelMsg(2, new HeartBeatRequest(), counting.ServerType);
        Assert.Equal(Channel.ErrorCode.OverTime, replaced.GetResult().Error);

        service.Pass(5);
        Assert.False(last.IsCompleted || results.Count > 0);
        service.Pass(1.5);
        Assert.Equal(Channel.ErrorCode.OverTime, last.GetResult().Error);
        Assert.Equal([Channel.ErrorCode.OverTime], results);
    }

    [Fact]
    public void A_silent_gateway_is_found_out_and_connected_to_again()
    {
        var events = new List<eEventType>();
        SignIn(7);
        Msgs.Inst.Reg(eEventType.OnQGWChannelDisConnected, _ => events.Add(eEventType.OnQGWChannelDisConnected));
        Msgs.Inst.Reg(eEventType.OnQGWChannelConnected, _ => events.Add(eEventType.OnQGWChannelConnected));
        var first = service.Gateway.Find(7);

        service.Gateway.Faults.Loses = (_, _) => true;
        var underWay = ChannelMgr.Inst.AsySendQGWChannelMsg(Counting.Request, new HeartBeatRequest(), counting.ServerType, outOfTime: 60);
        service.Pass(10.2);
        service.Until(() => events.Count == 1);
        Assert.Equal(Channel.ErrorCode.OverTime, underWay.GetResult().Error);

        service.Gateway.Faults.Loses = (_, _) => false;
        service.Until(() => events.Count == 2);
        Assert.Equal([eEventType.OnQGWChannelDisConnected, eEventType.OnQGWChannelConnected], events);
        Assert.NotSame(first, service.Gateway.Find(7));
    }

    void SignIn(uint uid)
    {
        service.SignIn(uid);
        service.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
    }

    void Ask(long number, Action<HeartBeatRequest?> answered) => ChannelMgr.Inst.SendQGWChannelMsgCallback<HeartBeatRequest, HeartBeatRequest>(
        Counting.Request, new() { client_time = number }, counting.ServerType, (_, reply) => answered(reply));

    /// <summary>Answers each request with the same number, and pushes it too.</summary>
    sealed class Counting : IFeatureServer
    {
        public const int Request = 1, Push = 3;

        public int ServerType => 99;

        public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
        {
            if (messageId != Request || NetMessage.DecodeProto<HeartBeatRequest>(body.Span) is not { } message)
                return;
            from.Send(ServerType, Push, message);
            from.Send(ServerType, Request, message);
        }
    }
}
