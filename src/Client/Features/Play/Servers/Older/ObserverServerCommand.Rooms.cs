/*
 * Reports the user's entry into a room through the sender that the heartbeat and leave requests
 * use.
 */
using proto.ob_member;

namespace Mochuan.Client.Features.Play;

/// <summary>Rooms of observers.</summary>
public static partial class ObserverServerCommand
{
    public static void UserEnterRoomRequest(RoomKey room) =>
        SendMsgToObserverSvr(OBMemberSvrMessageID.USER_ENTER_ROOM, new UserEnterRoomRequest { room_key = room });
}
