namespace Mochuan.Online.Net;

/// <summary>Opens and closes the connections of a signed-in user, and drives the two older ones.</summary>
public sealed class NetworkManager : SessionSingleton<NetworkManager>
{
    const double LongestPause = 60;

    bool isApplicationBackground;

    /// <summary>After a refused login: how long the transit server is left alone, and until when.</summary>
    (double Seconds, double Until) transitPause;

    public NetConnection ChatConnection { get; } = new("PCChatServer", ServiceType.OLD_CHAT_IP);

    public NetConnection TransitConnection { get; } = new("TransitServer", ServiceType.OLD_TRANSIT_IP);

    public void StartConnectPCChatServer() => ChatConnection.Open();

    public void StartConnectTransitServer() => TransitConnection.Open();

    public void StartConnectQgwServer() => ChannelMgr.Inst.Connect();

    public void ExitPCChatServer(bool willReconnect) => ChatConnection.Close(willReconnect);

    public void ExitTransitServer(bool willReconnect) => TransitConnection.Close(willReconnect);

    /// <summary>Tries again on a new connection. Refusals in a row renew the credential, and make the pauses grow.</summary>
    public void OnTransitLoginRefused()
    {
        var isInARow = transitPause.Seconds > 0 && World.Time < transitPause.Until + LongestPause;
        var seconds = isInARow ? Math.Min(transitPause.Seconds * 2, LongestPause) : 1;
        transitPause = (seconds, World.Time + seconds);
        ExitTransitServer(willReconnect: true);
        if (isInARow)
            ChannelMgr.Inst.UpdateBexaHTTPSvrToken().Forget();
    }

    /// <summary>Ends both older connections.</summary>
    public void Reset()
    {
        ExitPCChatServer(false);
        ExitTransitServer(false);
    }

    protected override void OnCreated()
    {
        ChatConnection.onConnected += LoginChatServer;
        TransitConnection.onConnected += LoginTransitServer;
        TransitConnection.onConnected += TellStatus;
        TransitConnection.onClosed += TellStatus;
        HeartBeatService.Inst.OnSendHeartBeat += ChatConnection.sendHeartBeat;
        HeartBeatService.Inst.OnSendHeartBeat += TransitConnection.sendHeartBeat;
        Repeat(1, 1, Reconnect);
    }

    protected override void OnUpdate()
    {
        ChatConnection.OnReceiveNetMessage();
        TransitConnection.OnReceiveNetMessage();
    }

    protected override void OnPaused(bool paused) => isApplicationBackground = paused;

    protected override void OnDisabled() => Reset();

    static void LoginChatServer()
    {
        var commands = NetCommandsFactory.Inst.MiscCommands;
        commands.Send(LegacyQivwq.MsgTypeID.MTID_CS_LOGIN_MOBILE_LOBBY);
        commands.LoginMessageServerRequest();
    }

    static void LoginTransitServer()
    {
        var commands = NetCommandsFactory.Inst.TransitOtherCommands;
        commands.SelectLobbyRequest();
        commands.LoginBeforeBet();
    }

    void TellStatus() => Msgs.Inst.Send(LiveCommandEvent.NetworkChangeRsp, TransitConnection.Status);

    /// <summary>An attempt at the chat server has no time-out; one at the transit server is restarted at the next check.</summary>
    void Reconnect()
    {
        if (isApplicationBackground)
            return;
        if (ChatConnection is { IsOpen: true, Status: NetConnection.ConnectStatus.NCClosed })
            ChatConnection.ReConnect();
        if (TransitConnection is { IsOpen: true, Status: not NetConnection.ConnectStatus.NCConnected } && World.Time >= transitPause.Until)
            TransitConnection.ReConnect();
    }
}
