using LegacyQivwq;

namespace Mochuan.Online.Net;

/// <summary>Base of what the client asks of the older servers: writes to one connection, and knows who asks.</summary>
public abstract class NetCommands(NetConnection connection)
{
    /// <summary>The server that this client belongs to, by the numbering of the older servers.</summary>
    protected const int getServerId = 1;

    protected static long getUid => UserInfoData.Inst.Self.uid;

    protected static string getLocalName => UserInfoData.Inst.Self.userName;

    protected static int getClientType => User.clientType;

    protected static byte[] getCiphertext => CorvinCommon.Inst.PCLoginCiphertext;

    /// <summary>Sends a frame that holds its type alone.</summary>
    public void Send(MsgTypeID msgTypeID) => connection.SendNetMessage(new NetMessage((int)msgTypeID));

    public void Send<T>(MsgTypeID msgTypeID, T proto) where T : class, IExtensible =>
        connection.SendNetMessage(new NetMessage((int)msgTypeID, NetMessage.EncodeProto(proto)));
}
