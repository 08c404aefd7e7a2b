using proto.chat_mgr;

namespace Mochuan.Practice.Chat;

/// <summary>Says which server holds the chat of a room: there is one.</summary>
public sealed class ChatManager : IFeatureServer
{
    public int ServerType => Servers.CHAT_SVR_MGR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        if (messageId == (int)BroadCastSvrMgrMessageID.GET_CHAT_SVR_INFO_BY_ROOM_KEY
            && NetMessage.DecodeProto<GetChatSvrInfoByRoomKeyRequest>(body.Span) is { } asked)
            from.Send(ServerType, messageId, new GetChatSvrInfoByRoomKeyResponse
            {
                result = 0,
                room_key = asked.room_key,
                svr_info = new ChatSvrInfo { server_type = ChatServer.Type, server_id = ChatServer.Id },
            });
    }
}
