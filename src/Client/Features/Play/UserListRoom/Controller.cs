using proto.user_list_room;

namespace Mochuan.Client.Features.Play.UserListRoom;

/// <summary>Asks who is in the room that is open.</summary>
public sealed class Controller : SessionSingleton<Controller>
{
    Common.RoomKey CurrentRoomKey = new();

    /// <summary>The room that every later request is about.</summary>
    public void SetParam(Common.RoomKey roomKey) => CurrentRoomKey = roomKey;

    public Question<FetchRoomUserListResponse> RequestUserListRoom(Component owner) =>
        ChannelMgr.Inst.Ask<FetchRoomUserListRequest, FetchRoomUserListResponse>(
            owner, (int)MessageID.FETCH_ROOM_USER_LIST, new() { room_key = CurrentRoomKey }, ServerType.SVR_TYPE_ROOM_USER_LIST_SVR);

    /// <summary>Asks how many watch now, and how many have watched.</summary>
    public Question<FetchRoomUserCountResponse> RequestUserCount(Component owner) =>
        ChannelMgr.Inst.Ask<FetchRoomUserCountRequest, FetchRoomUserCountResponse>(
            owner, (int)MessageID.FETCH_ROOM_USER_COUNT, new() { room_key = CurrentRoomKey }, ServerType.SVR_TYPE_ROOM_USER_LIST_SVR);
}
