using LegacyQivwq;
using proto;

namespace Mochuan.Client.Net;

/// <summary>What the client asks of the older chat server.</summary>
public sealed class MiscCommands : SingletonBase<MiscCommands>
{
    /// <summary>The server that this client belongs to, by the numbering of the older servers.</summary>
    const int ServerId = 1;

    static NetConnection Connection => NetworkManager.Inst.ChatConnection;

    public void Login()
    {
        var self = UserInfoData.Inst.Self;
        Connection.Send(MsgTypeID.MTID_CS_LOGIN_MOBILE_LOBBY);
        Connection.Send(MsgTypeID.MTID_CS_LOGIN_MESSAGE_SERVER, new LoginMessageServerRequest
        {
            login_uid = self.uid,
            ciphertext = CorvinCommon.Inst.PCLoginCiphertext,
            client_type = CorvinCommon.GetClientType,
            serverid = ServerId,
            userpro = new UserPropertyInfo { user_vip_flag = self.member_type, user_grade = self.dan, user_occ = self.occupation },
        });
    }

    /// <summary>Asks how many people are online; the answer comes as an event of the bus.</summary>
    public void RequestGetAllPeopleNumber() => Connection.Send(MsgTypeID.MTID_CS_GET_ALL_PEOPLE_NUMBER);
}
