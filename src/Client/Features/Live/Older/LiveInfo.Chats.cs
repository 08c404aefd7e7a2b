namespace Mochuan.Client.Features.Live;

/// <summary>Numbers of the older chat server.</summary>
public sealed partial class LiveInfo
{
    /// <summary>The room is run by the staff.</summary>
    public bool IsGMLivingRoom => IsHasGuide || (int)IShowType == StaffRoom;

    public static int GetUniqueChatRoomID(int svrType, int roomid) => roomid + svrType * 100;

    /// <summary>Which chat a room number of the older chat server means.</summary>
    public ChatRoomType WhichChatRoom(int roomId) =>
        roomId == PCRoomID ? ChatRoomType.LeagcyLiveRoom : roomId == 0 ? ChatRoomType.LeagcyLobby : ChatRoomType.None;
}
