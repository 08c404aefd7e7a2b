using LegacyQivwq;

namespace Mochuan.Online.Net;

/// <summary>Takes the frames of both older connections to their receivers, by their type alone.</summary>
public static class NetDispatcher
{
    public static void Dispatch(NetMessage message)
    {
        switch ((MsgTypeID)message.msgTypeID)
        {
            case MsgTypeID.MTID_SC_LOGIN_MESSAGE_SERVER:
            case MsgTypeID.MTID_SC_BROADCAST_CHATMESSAGE:
            case MsgTypeID.MTID_SC_BROADCAST_REF_BRANCH:
            case MsgTypeID.MTID_SC_SEND_DATA_RESPOND:
            case MsgTypeID.MTID_SC_GM_PUNISH_BROADCAST_RESPOND:
            case MsgTypeID.MTID_SC_GET_ALL_PEOPLE_NUMBER:
                MiscNetEvents.Dispatch(message);
                break;
            case MsgTypeID.MTID_SC_SEND_TO_TRANSIT_CLIENT:
                TransitNetEvents.onReceiveTransitProtocol(message);
                break;
            case MsgTypeID.MTID_SC_GATEWAYSERVER_PACKET:
                break;
            case var unknown:
                Log.Error($"(MsgTypeID)message.msgTypeID(): {unknown}");
                break;
        }
    }
}
