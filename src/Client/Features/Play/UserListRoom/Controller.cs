using proto.user_list_room;
using RoomKey = Common.RoomKey;

namespace Mochuan.Client.Features.Play.UserListRoom;

/// <summary>Asks who is in the room that is open.</summary>
public sealed class Controller : SessionSingleton<Controller>
{
    RoomKey CurrentRoomKey = new();

    /// <summary>The room that every later request is about.</summary>
    public void SetParam(RoomKey roomKey) => CurrentRoomKey = roomKey;

    public void RequestUserListRoom(Action<IReadOnlyList<UserListItem>> show) =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<FetchRoomUserListRequest, FetchRoomUserListResponse>(
            (int)MessageID.FETCH_ROOM_USER_LIST,
            new() { room_key = CurrentRoomKey },
            ServerType.SVR_TYPE_ROOM_USER_LIST_SVR,
            (_, reply) =>
            {
                // A watcher of the user's own game may be the opponent, whom the rule keeps unknown.
                if (reply is not null)
                    show(reply.user_list.FindAll(user => QivGameController.Instance?.IsHidden(user.uid ?? 0) != true));
            });

    /// <param name="show">Takes how many watch now, and how many have watched.</param>
    public void RequestUserCount(Action<int, int> show) =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<FetchRoomUserCountRequest, FetchRoomUserCountResponse>(
            (int)MessageID.FETCH_ROOM_USER_COUNT,
            new() { room_key = CurrentRoomKey },
            ServerType.SVR_TYPE_ROOM_USER_LIST_SVR,
            (_, reply) =>
            {
                if (reply is not null)
                    show(reply.total_user_cnt ?? 0, reply.history_ob_user_cnt ?? 0);
            });
}
