using proto.broadcast_svr_mgr;
using UserActionStatisticsSvr;
using RoomType = proto.broadcast.RoomType;

namespace Mochuan.Client.Features.Live;

/// <summary>Fetches the games of the live list, window by window.</summary>
public sealed class LiveListIosModeController(LiveIosModeListView view) : Component
{
    readonly Dictionary<int, BroadcastRoomList> m_dicRoomList = [];

    /// <summary>The last answer of each kind: most of them bring nothing new.</summary>
    readonly Dictionary<int, byte[]> latest = [];

    /// <summary>The kind of rooms that a tab asks for and shows; 0 for all.</summary>
    public static int roomType(int tab) => tab switch
    {
        LiveIosModeListView.MatchGames => (int)RoomType.ROOM_TYPE_NORMAL,
        LiveIosModeListView.ServiceGames => (int)RoomType.ROOM_TYPE_MATCH_LIVE,
        _ => 0,
    };

    public BroadcastRoomList GetRoomlistByType(int type) =>
        m_dicRoomList.TryGetValue(type, out var rooms) ? rooms : m_dicRoomList[type] = new BroadcastRoomList();

    public void RequestRoomList(int tab, int startIndex, int count)
    {
        if (tab == LiveIosModeListView.AllGames)
            BroadcastCommand.Inst.GetHomeRoomListRequest(startIndex, count);
        else
            BroadcastCommand.Inst.GetRoomListByTypeRequest(roomType(tab), startIndex, count);
    }

    /// <summary>The tab's other rooms become the neighbours, but for those of votes: their page is another.</summary>
    public void EnterRoom(int tab, SortedRoomBriefInfo room)
    {
        var rooms = GetRoomlistByType(roomType(tab));
        var neighbours = rooms.m_hotRoomList.Concat(rooms.m_lisRoomList)
            .Where(other => LiveInfo.IsComplete(other) && other.room_info.room_type != (int)RoomType.ROOM_TYPE_CHESS_VOTE);
        GlobalView.Inst.StartHttpReport(UActionType11.LIVE_VIEW_CLICK);
        BroadcastCommand.Inst.EnterBroadcastRequest(room, [.. neighbours], showsRing: true);
    }

    protected override void OnCreated() => this.Listen(eEventType.NEW_HALL_ROOMLIST_NETWORK_RSP, OnRoomListCallBack);

    void OnRoomListCallBack(object[] data)
    {
        if (data is not [0, int msgID, byte[] bytes])
        {
            view.ShowNoAnswer();
            return;
        }
        var (window, hot) = (BroadCastSvrMgrMessageID)msgID switch
        {
            BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST when NetMessage.DecodeProto<GetHomeRoomListResponse>(bytes) is { result: 0 } rooms =>
                (rooms.fetch_room_result, rooms.pop_room_result),
            BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE when NetMessage.DecodeProto<GetRoomListByTypeResponse>(bytes) is { result: 0 or null } rooms =>
                (rooms.fetch_room_result, rooms.pop_room_result),
            _ => default,
        };
        if (window is null)
        {
            view.ShowNoAnswer();
            return;
        }
        if (latest.TryGetValue(msgID, out var before) && before.AsSpan().SequenceEqual(bytes))
            return;
        latest[msgID] = bytes;
        GetRoomlistByType(window.room_type ?? 0).Add(window, hot);
        view.LiveListShow();
    }
}
