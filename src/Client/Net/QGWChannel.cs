using Mochuan.Client.Web;
using QGW;

namespace Mochuan.Client.Net;

/// <summary>The one connection to the gateway, behind which every service is reached by its server type.</summary>
/// <remarks>It connects, signs the user in and keeps itself alive. Its owner steps it, and starts it again when it is Disconnected.</remarks>
public sealed partial class QGWChannel
{
    const double SecondsToConnect = 0.9, SecondsToSignIn = 4, SecondsBetweenHeartbeats = 6, SecondsAtLeast = 1;

    readonly StateMachine<ChannelStatus> fsm = new();
    readonly NetDelay delay = new();
    FrameSocket? link;
    string host = "";
    int port;
    double clock, connectingSince, connectedSince, sinceHeartbeat;

    /// <summary>The login request that is under way. A reply to an earlier one carries another number.</summary>
    long loginSession;

    public QGWChannel() => fsm
        .Add(ChannelStatus.Idel)
        .Add(ChannelStatus.ConnectingLink, 1, ChannelStatus.Disconnected, enter: ConnectLink, step: WatchLink)
        .Add(ChannelStatus.ConnectingChannel, 5, ChannelStatus.Disconnected, enter: LoginChannel)
        .Add(ChannelStatus.Connected, enter: () =>
        {
            connectedSince = clock;
            OnChannelStatusChanged?.Invoke(ChannelStatus.Connected);
        })
        .Add(ChannelStatus.Disconnected, enter: () => OnChannelStatusChanged?.Invoke(ChannelStatus.Disconnected))
        .Add(ChannelStatus.IsDisable, enter: Close);

    /// <summary>Tells of Connected and Disconnected. Starting the channel again from inside is allowed.</summary>
    public event Action<ChannelStatus>? OnChannelStatusChanged;

    public ChannelStatus Status => fsm.Current;

    /// <summary>What the gateway said when it last let the user in; it names that connection.</summary>
    public LoginResponse? QgwLoginRsp { get; private set; }

    public int GetNetDelay() => delay.GetNetDelay();

    /// <summary>Starts, or starts again, towards a gateway.</summary>
    /// <remarks>
    /// When a state has run out and its end starts the channel again, the state machine counts the new state from the old clock.
    /// Attempts at a gateway that refuses therefore last 1, 2, 3 and more seconds.
    /// </remarks>
    public void InitChannel(string host, int port)
    {
        (this.host, this.port) = (host, port);
        clock = 0;
        GoToStatus(ChannelStatus.ConnectingLink);
    }

    /// <summary>Gives the connection up without a report.</summary>
    public void Close()
    {
        link?.Dispose();
        link = null;
        requestCallbacks.Abandon();
    }

    public void Update(double delaTime)
    {
        clock += delaTime;
        ReceiveFrames();
        // One that only falls silent is found out by the heartbeat; one that never lasts is not tried without a pause.
        if (Status == ChannelStatus.Connected && link is { IsClosed: true } && clock - connectedSince > SecondsAtLeast)
            GoToStatus(ChannelStatus.Disconnected);
        sinceHeartbeat += delaTime;
        if (sinceHeartbeat > SecondsBetweenHeartbeats)
        {
            sinceHeartbeat = 0;
            HeartBeat(GameConfigMgr.Inst.QgwChannelHeartBeatOutOfTime);
        }
        ReportOverTime();
        fsm.Step(clock);
    }

    /// <summary>After a pause: finds out within a second whether the connection has survived it.</summary>
    public void QuickRecovery()
    {
        ResetSendMsgList();
        HeartBeat(1);
    }

    void GoToStatus(ChannelStatus status)
    {
        LegacyQivwq.Log.Info($"QGWChannel GoToState: {status}");
        fsm.Set(status);
    }

    void ConnectLink()
    {
        LegacyQivwq.Log.Info($"ConnectTCP _host:{host} _port: {port}");
        Close();
        ResetSendMsgList();
        connectingSince = clock;
        if (host.Length > 0)
            link = FrameSocket.Connect(host, port);
    }

    /// <summary>A refused attempt waits for the end of its state, one without any answer does not.</summary>
    void WatchLink()
    {
        if (link is { IsConnected: true })
            GoToStatus(ChannelStatus.ConnectingChannel);
        else if (link is { IsClosed: false } && clock - connectingSince > SecondsToConnect)
            GoToStatus(ChannelStatus.Disconnected);
    }

    void LoginChannel()
    {
        loginSession = ChannelMgr.Inst.SlefAddClientSessionId();
        var request = new LoginRequest { session = CorvinCommon.Inst.PCLoginCiphertext, client_session_id = loginSession };
        SendMsg((int)ClientMessageID.MID_LOGIN_REQUEST, request, ServerType.SVR_TYPE_QGW, null, SecondsToSignIn);
    }

    void HeartBeat(double outOfTime)
    {
        var request = new HeartBeatRequest { client_time = UtilityTools.GetMillSecondsTimeStamp() };
        if (Status == ChannelStatus.Connected)
            SendMsg((int)ClientMessageID.MID_HEART_BEAT_REQUEST, request, ServerType.SVR_TYPE_QGW, null, outOfTime);
    }
}
