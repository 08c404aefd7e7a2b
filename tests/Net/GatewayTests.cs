using System.Text;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Net;

/// <summary>A client's channel against the gateway of the practice service.</summary>
public sealed class GatewayTests : IDisposable
{
    const int OverTime = Channel.ErrorCode.OverTime;

    static readonly eEventType[] DownAndUp = [eEventType.OnQGWChannelDisConnected, eEventType.OnQGWChannelConnected];

    readonly ServiceOnThisMachine service = new();
    readonly List<eEventType> events = [];
    readonly List<long> replies = [];

    public GatewayTests()
    {
        EchoServer.AddTo(service.Gateway);
        OnlineStateServer.AddTo(service.Gateway);
    }

    GatewayFaults Faults => service.Gateway.Faults;

    public void Dispose() => service.Dispose();

    [Fact]
    public void Ten_thousand_requests_and_pushes_arrive_once_and_in_order()
    {
        const int Count = 10_000;
        var pushes = new List<long?>();
        Connect();
        EchoServer.Listen(pushes.Add);
        // One more than counts: whatever came twice would stand ahead of it.
        for (var number = 0; number <= Count; number++)
            EchoServer.Ask(number, replies.Add);

        service.Until(() => replies.Count > Count);
        Assert.Equal(Enumerable.Range(0, Count + 1).Select(number => (long)number), replies);
        Assert.Equal(replies.Cast<long?>(), pushes);

        // No answered request is left to time out.
        service.Jump(ChannelMgr.OutOfTime + 0.1);
        Assert.Equal(Count + 1, replies.Count);
    }

    [Fact]
    public void A_reply_wakes_the_client_and_is_handled_between_two_steps()
    {
        var client = Connect();
        client.Tick(TimeSpan.Zero);
        using var woken = new ManualResetEventSlim();
        client.Woken += woken.Set;
        EchoServer.Ask(1, replies.Add);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            service.Gateway.World.Step();
            if (woken.Wait(1))
                client.Tick(TimeSpan.Zero);
            return replies.Count > 0;
        }, TimeSpan.FromSeconds(20)));
    }

    [Fact]
    public void An_awaited_reply_goes_to_its_caller_alone()
    {
        Connect();
        EchoServer.Ask(1, replies.Add);
        service.Until(() => replies.Count == 1);

        var call = EchoServer.Call(2);
        service.Until(() => call.IsCompleted);

        Assert.Equal(2, call.GetResult().Reply?.client_time);
        Assert.Equal([1], replies);
    }

    [Fact]
    public void Calls_of_one_id_get_each_its_own_reply_and_a_closed_owner_none()
    {
        var pushes = new List<long?>();
        Connect();
        EchoServer.Listen(pushes.Add);
        var closed = new SceneObject().Add<Owner>();
        var calls = new[] { EchoServer.Call(11), EchoServer.Call(22, closed), EchoServer.Call(33) };
        closed.Object.Destroy();

        service.Until(() => calls[2].IsCompleted);
        Assert.Equal((11, 33), (calls[0].GetResult().Reply?.client_time, calls[2].GetResult().Reply?.client_time));
        Assert.False(calls[1].IsCompleted);
        Assert.Equal([11, 22, 33], pushes);
    }

    [Fact]
    public void A_request_without_a_reply_ends_with_a_time_out()
    {
        Connect();
        Faults.Loses = (server, _) => server == EchoServer.Type;
        EchoServer.Ask(1, replies.Add);
        var (first, last) = (EchoServer.Call(2), EchoServer.Call(3));

        service.Jump(5.9);
        Assert.False(first.IsCompleted || last.IsCompleted || replies.Count > 0);
        service.Jump(0.2);
        Assert.True(first.GetResult().IsSilent);
        Assert.True(last.GetResult().IsSilent);
        Assert.Equal([OverTime], replies);
    }

    [Fact]
    public void Nobody_waits_for_a_channel_that_is_gone()
    {
        Connect();
        var underWay = EchoServer.Call(1);
        ChannelMgr.Inst.Reset();

        Assert.True(underWay.GetResult().IsSilent);
        Assert.True(EchoServer.Call(2).GetResult().IsSilent);
        service.Until(() => service.Gateway.People == 0);
    }

    [Fact]
    public void Answered_heartbeats_keep_the_connection_and_the_user_online()
    {
        var (heartbeats, reports) = (0, 0);
        Connect();
        service.Until(() => OnlineSvrCommand.Inst.OnLineSvrId == OnlineStateServer.ServerId);
        Faults.Loses = (server, _) =>
        {
            heartbeats += server == ServerType.SVR_TYPE_QGW ? 1 : 0;
            reports += server == ServerType.ONLINE_STATE_SVR ? 1 : 0;
            return false;
        };

        // A request that is answered shows that all before it has been answered too.
        for (var round = 1; reports == 0; round++)
        {
            service.Jump(3);
            EchoServer.Ask(round, replies.Add);
            service.Until(() => replies.Count == round);
        }

        Assert.InRange(World.Current.Time, 60, 70);
        Assert.InRange(heartbeats, 9, 11);
        Assert.Empty(events);
    }

    [Theory]
    [InlineData(false, 10.2)]
    [InlineData(true, 1.1)]
    public void A_silent_gateway_is_found_out_and_connected_to_again(bool afterPause, double seconds)
    {
        var client = Connect();
        var first = service.Gateway.Find(7);
        Faults.Loses = (server, messageId) => (server, messageId) != (ServerType.SVR_TYPE_QGW, (int)QGW.ClientMessageID.MID_LOGIN_REQUEST);
        if (afterPause)
            client.Pause(false);

        service.Jump(seconds);
        Assert.NotEmpty(events);

        service.Until(() => events.Count == 2);
        Assert.Equal(DownAndUp, events);
        Assert.NotSame(first, service.Gateway.Find(7));
    }

    [Fact]
    public void A_client_that_falls_silent_is_signed_out_unless_it_was_the_gateway_that_stood_still()
    {
        var (beats, gateway) = (0, service.Gateway.World);
        var client = Connect();
        Faults.Loses = (server, messageId) =>
        {
            beats += (server, messageId) == (ServerType.SVR_TYPE_QGW, (int)QGW.ClientMessageID.MID_HEART_BEAT_REQUEST) ? 1 : 0;
            return false;
        };
        PassAlone(20);
        Assert.Equal(1, service.Gateway.People);

        client.Pause(false);
        service.Until(() => beats == 1);
        gateway.Tick(TimeSpan.FromHours(1));
        PassAlone(13);
        Assert.Equal(1, service.Gateway.People);
        PassAlone(2);
        Assert.Equal(0, service.Gateway.People);

        service.Until(() => events.Count == 2);
        Assert.Equal(DownAndUp, events);

        void PassAlone(int seconds) => gateway.Step((int)(seconds / World.FrameSeconds));
    }

    [Fact]
    public void After_a_cut_in_the_middle_of_a_frame_the_requests_under_way_are_over_and_new_ones_pass()
    {
        var pushes = new List<long?>();
        Connect();
        EchoServer.Listen(pushes.Add);
        Faults.Cuts = (server, messageId) => (server, messageId) == (EchoServer.Type, EchoServer.Request);
        var underWay = EchoServer.Call(1);
        EchoServer.Ask(2, replies.Add);

        service.Until(() => events.Count == 2);
        Assert.Equal(DownAndUp, events);
        Assert.Equal([1], pushes);
        Assert.True(underWay.GetResult().IsSilent);

        Faults.Cuts = (_, _) => false;
        EchoServer.Ask(3, replies.Add);
        service.Until(() => replies.Count > 0);
        service.Jump(ChannelMgr.OutOfTime + 0.1);
        Assert.Equal([3], replies);
    }

    [Fact]
    public void A_listener_that_fails_does_not_keep_the_channel_down()
    {
        Connect();
        Tests.Faults.Expect("A screen's own fault");
        Msgs.Inst.Reg(eEventType.OnQGWChannelDisConnected, _ => throw new InvalidOperationException("A screen's own fault"));

        service.Gateway.Find(7)!.Drop();

        service.Until(() => events.Count == 2);
    }

    [Theory]
    [InlineData("""{"result": 0, "token": "OA=="}""", false, "8")]
    [InlineData("""{"result": 0, "token": "OA=="}""", true, "")]
    [InlineData("""{"result": 1, "token": "OA=="}""", false, "7")]
    [InlineData("""{"result": 0}""", false, "7")]
    [InlineData("""{"result": 0, "token": "no token"}""", false, "7")]
    [InlineData("""{"token": "OA=="}""", false, "7")]
    public void Only_a_real_token_replaces_the_credential_of_who_is_still_signed_in(string answer, bool signsOut, string credential)
    {
        using var web = new WebServer { Answer = _ => Encoding.UTF8.GetBytes(answer) };
        service.TellAddress(web: web.Address);
        Connect();

        var refresh = ChannelMgr.Inst.UpdateBexaHTTPSvrToken();
        if (signsOut)
            CorvinCommon.Inst.PCLoginCiphertext = [];
        service.Until(() => refresh.IsCompleted);

        Assert.True(refresh.IsCompletedSuccessfully);
        Assert.Equal(credential, Encoding.UTF8.GetString(CorvinCommon.Inst.PCLoginCiphertext));
    }

    [Fact]
    public void The_lag_report_holds_the_heartbeats_since_the_last_one()
    {
        using var web = new WebServer();
        service.TellAddress(web: web.Address);
        Connect();
        Faults.Loses = (_, _) => true;
        string? report = null;

        service.Jump(301);
        service.Until(() => (report = web.Requests.FirstOrDefault(request => request.StartsWith("POST /cgi/ReportLag"))) is not null);

        Assert.Matches("""{"uid":7,"client_type":\d+,"lag_info":\[{"client_request_time":\d+,"lag_ms":-1}\],"qgw_server_id":1,"lobby_info":\[\]}""", report);
    }

    World Connect()
    {
        var client = service.SignIn(7);
        foreach (var id in DownAndUp)
            Msgs.Inst.Reg(id, _ => events.Add(id));
        service.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        return client;
    }
}
