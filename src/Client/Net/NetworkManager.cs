/*
 * Runs the chat and transit connections from the update loop: each update signs in on a fresh
 * connection and hands its received frames to Dispatch, which sorts them by message type. Two
 * timers started in OnCreated bring lost connections back and send keepalives. The gateway is only
 * started from here; ChannelMgr runs it.
 */
using LegacyQivwq;
using Mochuan.Client.Web;

namespace Mochuan.Client.Net;

/// <summary>Opens and closes the connections of a signed-in user, and drives the two older ones.</summary>
public sealed class NetworkManager : SingletonMono<NetworkManager>
{
    bool isApplicationBackground;

    /// <summary>
    /// The login runs from Update once the socket is connected, so MiscCommands.Inst is not looked
    /// up before then.
    /// </summary>
    public NetConnection ChatConnection { get; } = new("PCChatServer", ServiceType.OLD_CHAT_IP, () => MiscCommands.Inst.Login());

    public NetConnection TransitConnection { get; } = new("TransitServer", ServiceType.OLD_TRANSIT_IP, () => LegacyTCPService.Inst.Login());

    public void StartConnectPCChatServer() => ChatConnection.Open();

    public void StartConnectTransitServer() => TransitConnection.Open();

    public void StartConnectQgwServer() => ChannelMgr.Inst.Connect();

    public void ExitPCChatServer(bool willReconnect) => ChatConnection.Close(willReconnect);

    public void ExitTransitServer(bool willReconnect) => TransitConnection.Close(willReconnect);

    /// <summary>Ends both older connections at logout.</summary>
    public void Reset()
    {
        // Passing false clears the connection's open state, so the Reconnect timer leaves it alone
        // until it is opened again.
        ExitPCChatServer(false);
        ExitTransitServer(false);
    }

    protected override void OnCreated()
    {
        Repeat(1, 1, Reconnect);
        KeepAlive();
    }

    protected override void OnUpdate()
    {
        ChatConnection.Update(Dispatch);
        TransitConnection.Update(Dispatch);
    }

    protected override void OnPaused(bool paused) => isApplicationBackground = paused;

    protected override void OnDestroyed() => Reset();

    static void Dispatch(NetMessage message)
    {
        switch ((MsgTypeID)message.msgTypeID)
        {
            case MsgTypeID.MTID_SC_SEND_TO_TRANSIT_CLIENT:
                LegacyTCPService.Inst.Dispatch(message);
                break;
            default:
                MiscNetEvents.Inst.Dispatch(message);
                break;
        }
    }

    void Reconnect()
    {
        // A connection lost in the background stays down until the first tick after the return;
        // keepalives do not look at this flag.
        if (isApplicationBackground)
            return;
        ChatConnection.KeepOpen();
        TransitConnection.KeepOpen();
    }

    void KeepAlive()
    {
        ChatConnection.Send(MsgTypeID.MTID_CS_KEEPALIVE_MSG);
        TransitConnection.Send(MsgTypeID.MTID_CS_KEEPALIVE_MSG);
        // Each run schedules the next one, so a changed interval counts from the following beat.
        Delay(GameConfigMgr.Inst.HeartBeatInterval, KeepAlive);
    }
}
