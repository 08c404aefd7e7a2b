using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Online.Net;

/// <summary>Following other players, which the older lobby calls friendship.</summary>
public sealed class RelationChainCommands(NetConnection connection) : TransitCommands(connection)
{
    public Question<AddFriendResponse> AddFriendRequest(Component owner, long id) =>
        LegacyTCPService.Inst.Ask<AddFriendRequest, AddFriendResponse>(owner, MTID_CS_ADD_FRIEND, MTID_SC_ADD_FRIEND, new()
        {
            uid = getUid,
            other_id = id,
            online_notice = 1,
            play_notice = 1,
            enterroom_notice = 1,
            ciphertext = getCiphertext,
        });

    public Question<FriendRelationResponse> DelFriendRequest(Component owner, long id) =>
        LegacyTCPService.Inst.Ask<DeleteFriendRequest, FriendRelationResponse>(
            owner, MTID_CS_DELETE_FRIEND, MTID_SC_DELETE_FRIEND, new() { uid = getUid, other_id = id });
}
