using proto.ob_member;

namespace Mochuan.Practice.Game;

/// <summary>Hears who is still in a room. The rooms know their players themselves, so there is nothing to note.</summary>
public sealed class ObserverServer : IFeatureServer
{
    public int ServerType => Servers.OB_MEMBER_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((OBMemberSvrMessageID)messageId)
        {
            case OBMemberSvrMessageID.USER_ROOM_HEARTBEAT:
                from.Send(ServerType, messageId, new UserRoomHeartbeatResponse { result = 0 });
                break;
            case OBMemberSvrMessageID.USER_LEAVE_ROOM:
                from.Send(ServerType, messageId, new UserLeaveRoomResponse { result = 0 });
                break;
        }
    }
}
