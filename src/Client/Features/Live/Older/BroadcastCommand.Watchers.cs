using proto.broadcast_svr_mgr;

namespace Mochuan.Client.Features.Live;

public sealed partial class BroadcastCommand
{
    /// <summary>How many people watch a room, or the one that the user watches.</summary>
    public Question<GetOBCountResponse> GetOBCountRequest(Component owner, RoomKey? room = null) =>
        AskManager<GetOBCountRequest, GetOBCountResponse>(owner, BroadCastSvrMgrMessageID.GET_OB_PLAYER_COUNT, new() { room_key = room ?? CurBrocastRoomKey });
}
