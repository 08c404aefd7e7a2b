using LegacyQivwq;
using proto;

namespace Mochuan.Client.Net;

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

    /// <summary>Asks how many people are online; the answer comes as an event of the bus.</summary>
    public void RequestGetAllPeopleNumber() => Send(MsgTypeID.MTID_CS_GET_ALL_PEOPLE_NUMBER);
}
