using proto.ob_member;

namespace Mochuan.Client.Features.Play;

/// <summary>Tells the service that counts the people in a room who is there. Its replies are not read.</summary>
public static partial class ObserverServerCommand
{
    /// <summary>The user is still in the room.</summary>
    public static void USER_ROOM_HEARTBEAT(RoomKey room) =>
        SendMsgToObserverSvr(OBMemberSvrMessageID.USER_ROOM_HEARTBEAT, new UserRoomHeartbeatRequest { room_key = room });

    public static void UserLeaveRoomRequest(RoomKey room) =>
        SendMsgToObserverSvr(OBMemberSvrMessageID.USER_LEAVE_ROOM, new UserLeaveRoomRequest { room_key = room });

    static void SendMsgToObserverSvr<T>(OBMemberSvrMessageID id, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)id, request, ServerType.OB_MEMBER_SVR, outOfTime: ChannelMgr.Unanswered);
}
