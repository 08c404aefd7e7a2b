using proto.ob_member;

namespace Mochuan.Practice.Game;

/// <summary>Hears who is still in a room. The rooms know their players themselves, so there is nothing to note.</summary>
static class ObserverServer
{
    public static void AddTo(PracticeContext practice)
    {
        var server = practice.Gateway.Server(Servers.OB_MEMBER_SVR);
        server.On(OBMemberSvrMessageID.USER_ENTER_ROOM, _ => new UserEnterRoomResponse { result = 0 });
        server.On(OBMemberSvrMessageID.USER_ROOM_HEARTBEAT, _ => new UserRoomHeartbeatResponse { result = 0 });
        server.On(OBMemberSvrMessageID.USER_LEAVE_ROOM, _ => new UserLeaveRoomResponse { result = 0 });
    }
}
