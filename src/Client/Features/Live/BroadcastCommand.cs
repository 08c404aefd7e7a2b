using proto.broadcast_svr_mgr;
using ProtoBuf;

namespace Mochuan.Client.Features.Live;

/// <summary>Asks the manager of the broadcast games.</summary>
public sealed class BroadcastCommand : SessionSingleton<BroadcastCommand>
{
    /// <summary>The games that the home page leads with, and those of the best players.</summary>
    public void GetHomeRoomListRequest(int startIndex, int count) =>
        SendMsgToBroadcstSvrMgr(BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST, new GetHomeRoomListRequest
        {
            start_index = startIndex,
            count = count,
            version = UtilityTools.CurVersion,
        });

    public void GetRoomListByTypeRequest(int roomType, int startIndex, int count) =>
        SendMsgToBroadcstSvrMgr(BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE, new GetRoomListByTypeRequest
        {
            fetch_room_info = new FetchRoomInfo { room_type = roomType, start_index = startIndex, count = count },
            version = UtilityTools.CurVersion,
        });

    static void SendMsgToBroadcstSvrMgr<T>(BroadCastSvrMgrMessageID msgID, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.BROADCAST_SVR_MGR);
}
