using LegacyQivwq;
using proto;

namespace Mochuan.Online.Net;

/// <summary>Takes the messages of the older chat server. What is said there goes to the bus, under the name of its id.</summary>
public static class MiscNetEvents
{
    public static void Dispatch(NetMessage message)
    {
        switch ((MsgTypeID)message.msgTypeID)
        {
            case MsgTypeID.MTID_SC_LOGIN_MESSAGE_SERVER:
                var verdict = NetMessage.DecodeProto<LoginMessageServerRespond>(message.rawProto)?.verify_result;
                if (verdict == 0)
                    NetCommandsFactory.Inst.MiscCommands.EnterMessageRoomRequest(0);
                else
                    Log.Error($"Invalid ciphertext, onLoginMessageServer fail. MTID_SC_LOGIN_MESSAGE_SERVER verify_result: {verdict}");
                break;
            case MsgTypeID.MTID_SC_GET_ALL_PEOPLE_NUMBER:
                if (NetMessage.DecodeProto<PcAndMobileAllPeopleNum>(message.rawProto) is { } people)
                    Msgs.Inst.Fire(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, people.pc_pnum + people.mobile_pnum);
                break;
            case var id:
                Msgs.Inst.Send(id, message.rawProto);
                break;
        }
    }
}
