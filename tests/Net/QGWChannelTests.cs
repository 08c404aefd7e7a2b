using Common;
using QGW;

namespace Mochuan.Tests.Net;

public sealed class QGWChannelTests
{
    [Fact]
    public void A_gateway_that_refuses_is_tried_again_every_second()
    {
        using var client = new TestWorld();
        var (channel, ends) = (new QGWChannel(), new List<double>());
        channel.OnChannelStatusChanged += _ =>
        {
            ends.Add(Math.Round(client.World.Time, 1));
            channel.InitChannel("", 0);
        };
        channel.InitChannel("", 0);
        for (; ends.Count < 4; client.World.Step())
            channel.Update(World.FrameSeconds);
        Assert.InRange(ends[^1], 4, 4.3);
    }

    [Fact]
    public void A_line_that_is_only_slow_lets_the_user_in_and_keeps_him()
    {
        using var service = new ServiceOnThisMachine();
        service.Gateway.Faults.Delay = () => 6;
        var client = service.Connect(7);
        var (end, losses) = (client.Time + 30, 0);
        Msgs.Inst.Reg(eEventType.OnQGWChannelDisConnected, _ => losses++);
        service.Until(() => client.Time > end);
        Assert.Equal(0, losses);
    }

    [Fact]
    public void A_gateway_that_closes_every_link_is_not_taken_for_a_slow_one()
    {
        using var service = new ServiceOnThisMachine();
        var (gateway, logins) = (service.Add<ScriptedServer>(), 0);
        service.TellAddress(gateway: gateway.Port);
        var client = service.SignIn(7);
        service.Until(() =>
        {
            if (gateway.Frames.Count > logins)
                gateway.Client!.Dispose();
            logins = gateway.Frames.Count;
            return client.Time > 25;
        });
        Assert.InRange(logins, 5, 25);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(3, 150)]
    [InlineData(2, 1000)]
    [InlineData(1, 14999)]
    [InlineData(0, 15000)]
    [InlineData(2, 100, 0, 0, 0, 300)]
    [InlineData(3, 9000, 1, 1, 1, 1, 1)]
    public void The_delay_is_graded_by_the_last_five_heartbeats(int grade, params int[] delays)
    {
        var channel = new QGWChannel();
        foreach (var delay in delays)
            channel.AddNewHearBeatTTL(delay);
        Assert.Equal(grade, channel.GetNetDelay());
    }

    [Fact]
    public void A_request_that_is_answered_does_not_time_out_because_an_earlier_one_was_lost()
    {
        using var client = new TestWorld();
        var channel = new SilentChannel();
        channel.Send(seconds: 1);
        client.World.Step(41);
        Assert.True(channel.HasTimedOut);

        channel.Send(seconds: 1);
        channel.TakeReply();
        client.World.Step(41);
        Assert.False(channel.HasTimedOut);
    }

    [Fact]
    public void The_login_takes_the_reply_to_its_own_request_whatever_else_comes_and_goes()
    {
        using var service = new ServiceOnThisMachine();
        var gateway = service.Add<ScriptedServer>();
        service.TellAddress(gateway: gateway.Port);
        service.SignIn(7);
        service.Until(() => gateway.Frames.Count == 1);
        Assert.True(GatewayPacket.Split(gateway.Frames[0], out var head, out var body));
        var login = NetMessage.DecodeProto<LoginRequest>(body)!;
        Assert.Equal((20001u, null, 1u, 7), (head.server_type, head.server_id, head.message_id, head.uid));
        Assert.Equal("0"u8, Assert.Single(head.transport));
        Assert.Equal("7"u8, login.session);

        // Another feature draws a number meanwhile. A frame of another kind, a cut head and a reply to that number come first.
        var other = QGWChannel.SlefAddClientSessionId();
        NetMessage[] frames = [new(100), new(26200, [0, 9, 1]), Reply(other, 1), Reply(login.client_session_id, 2)];
        foreach (var frame in frames)
            gateway.Client!.SendNetMessage(frame);

        service.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        Assert.Equal(2, ChannelMgr.Inst.QgwLoginRsp?.qgw_handle);

        static NetMessage Reply(long? session, long handle) => GatewayPacket.Build(
            new QGWHead { server_type = 20001, message_id = 1 }, new LoginResponse { client_session_id = session, qgw_handle = handle })!;
    }

    /// <summary>Its server brings no number back.</summary>
    sealed class SilentChannel : Channel
    {
        public bool HasTimedOut => TakeOverTime() is not null;

        public void Send(double seconds) => AddMsgToTimer(99, 1, seconds, number: 0);

        public void TakeReply() => RemoveFromMsgList(99, 1, number: 0);
    }
}
