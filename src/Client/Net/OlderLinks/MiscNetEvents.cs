/*
 * Handles the messages that NetworkManager does not route to the transit service: a refused chat
 * login is logged, and the online count goes out on the bus. Other message types are dropped
 * without a trace.
 */
using LegacyQivwq;
using proto;

namespace Mochuan.Client.Net;

/// <summary>Takes the messages of the older chat server.</summary>
public sealed class MiscNetEvents : SingletonBase<MiscNetEvents>
{
    public void Dispatch(NetMessage message)
    {
        switch ((MsgTypeID)message.msgTypeID)
        {
            case MsgTypeID.MTID_SC_LOGIN_MESSAGE_SERVER:
                if (NetMessage.DecodeProto<LoginMessageServerRespond>(message.rawProto) is { verify_result: not 0 } refusal)
                    Log.Error($"Invalid ciphertext, onLoginMessageServer fail. MTID_SC_LOGIN_MESSAGE_SERVER verify_result: {refusal.verify_result}");
                break;
            case MsgTypeID.MTID_SC_GET_ALL_PEOPLE_NUMBER:
                // Listeners get one sum: 1200 on PC and 300 on mobile fire 1500.
                if (NetMessage.DecodeProto<PcAndMobileAllPeopleNum>(message.rawProto) is { } people)
                    Msgs.Inst.Fire(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, people.pc_pnum + people.mobile_pnum);
                break;
        }
    }
}
