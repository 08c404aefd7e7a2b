using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Practice.Gateway;

/// <summary>The older chat link: the type of a frame is the id of its message.</summary>
public sealed class ChatLink : SideLink
{
    /// <summary>How many people are online. Anybody may ask, signed in or not.</summary>
    public Func<int> CountPeople { get; set; } = () => 0;

    internal override NetMessage Pack<T>(int serverType, int messageId, T message, uint? serverId, long? number) => new(messageId, NetMessage.EncodeProto(message));

    protected override void Receive(Session from, NetMessage frame)
    {
        switch ((LegacyQivwq.MsgTypeID)frame.msgTypeID)
        {
            case MTID_CS_LOGIN_MOBILE_LOBBY:
                break;
            case MTID_CS_KEEPALIVE_MSG:
                from.Silence = 0;
                break;
            case MTID_CS_GET_ALL_PEOPLE_NUMBER:
                Messages.Send(from, MTID_SC_GET_ALL_PEOPLE_NUMBER, new PcAndMobileAllPeopleNum { pc_pnum = 0, mobile_pnum = CountPeople() });
                break;
            case MTID_CS_LOGIN_MESSAGE_SERVER:
                var isValid = SignIn(from, NetMessage.DecodeProto<LoginMessageServerRequest>(frame.rawProto)?.ciphertext);
                Messages.Send(from, MTID_SC_LOGIN_MESSAGE_SERVER, new LoginMessageServerRespond { verify_result = isValid ? 0 : 1 });
                break;
            default:
                DispatchOrHold(from, frame, frame.msgTypeID, frame.rawProto);
                break;
        }
    }
}
