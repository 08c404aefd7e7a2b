using LegacyQivwq;
using proto;

namespace Mochuan.Client.Net;

/// <summary>Following other players, which the older lobby calls friendship. The replies come over the bus under their names.</summary>
public sealed class RelationChainCommands(NetConnection connection) : TransitCommands(connection)
{
    public void AddFriendRequest(long id) => sendLogicalPackage(MsgTypeID.MTID_CS_ADD_FRIEND, new AddFriendRequest
    {
        uid = getUid,
        other_id = id,
        online_notice = 1,
        play_notice = 1,
        enterroom_notice = 1,
        ciphertext = getCiphertext,
    });

    public void DelFriendRequest(long id) => sendLogicalPackage(MsgTypeID.MTID_CS_DELETE_FRIEND, new DeleteFriendRequest { uid = getUid, other_id = id });
}
