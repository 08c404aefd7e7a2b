using LegacyQivwq;
using proto;

namespace Mochuan.Online.Net;

/// <summary>What the client asks of the older chat server.</summary>
public sealed class MiscCommands(NetConnection connection) : NetCommands(connection)
{
    public void LoginMessageServerRequest()
    {
        var self = UserInfoData.Inst.Self;
        Send(MsgTypeID.MTID_CS_LOGIN_MESSAGE_SERVER, new LoginMessageServerRequest
        {
            login_uid = getUid,
            ciphertext = getCiphertext,
            client_type = getClientType,
            serverid = getServerId,
            userpro = new UserPropertyInfo { user_vip_flag = self.member_type, user_grade = self.dan, user_occ = self.occupation },
        });
    }

    /// <param name="room">0 for the hall.</param>
    /// <param name="created">When the live room was opened.</param>
    public void EnterMessageRoomRequest(int room, long created = 0) => Send(
        MsgTypeID.MTID_CS_ENTER_MESSAGE_ROOM,
        new EnterMessageRoomRequest { req_uid = getUid, serverid = getServerId, roomid = room, client_type = getClientType, create_time = created });

    public void LeaveMessageRoomRequest(int room) => Send(
        MsgTypeID.MTID_CS_LEAVE_MESSAGE_ROOM, new LeaveMessageRoomRequest { req_uid = getUid, client_type = getClientType, roomid = room });

    public void SendWordToMessageRequest(int room, string text, ExtendedChatMessageData speaker)
    {
        const int textLine = 1;
        var self = UserInfoData.Inst.Self;
        Send(MsgTypeID.MTID_CS_SEND_CHAT_TO_MESSAGE, new SendChatMessageRequest
        {
            req_uid = getUid,
            serverid = getServerId,
            roomid = room,
            client_type = getClientType,
            country = self.country,
            local_name = getLocalName,
            foreign_name = self.englishname,
            user_grade = self.dan,
            type = textLine,
            msg_content = text,
            t_buffer = NetMessage.EncodeProto(speaker),
        });
    }

    /// <summary>Asks how many people are online; the answer comes as an event of the bus.</summary>
    public void RequestGetAllPeopleNumber() => Send(MsgTypeID.MTID_CS_GET_ALL_PEOPLE_NUMBER);
}
