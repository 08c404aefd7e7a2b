using RoomType = proto.broadcast.RoomType;

namespace Mochuan.Online;

/// <summary>Numbers of the older chat server.</summary>
public sealed partial class LiveInfo
{
    const int StaffRoom = 4;

    public enum ChatRoomType
    {
        None = -1,
        LeagcyLobby = 0,
        LeagcyLiveRoom = 1,
        FlyCutterLiveRoom = 2,
    }

    /// <summary>The room is run by the staff.</summary>
    public bool IsGMLivingRoom => IsHasGuide || (int)IShowType == StaffRoom;

    public static int GetUniqueChatRoomID(int svrType, int roomid) => roomid + svrType * 100;

    /// <summary>Which chat a room number of the older chat server means.</summary>
    public ChatRoomType WhichChatRoom(int roomId) =>
        roomId == PCRoomID ? ChatRoomType.LeagcyLiveRoom : roomId == 0 ? ChatRoomType.LeagcyLobby : ChatRoomType.None;

    public bool IsHasGuide => IShowType == RoomType.ROOM_TYPE_MATCH_LIVE;
}
