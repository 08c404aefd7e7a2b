/*
 * Answers a client's question of where a room's chat is held: whatever room key it sends is echoed
 * back, together with the type and id under which ChatServer runs, so one answer fits all rooms.
 */
using proto.chat_mgr;

namespace Mochuan.Practice.Chat;

/// <summary>Says which server holds the chat of a room: there is one.</summary>
static class ChatManager
{
    public static void AddTo(PracticeContext practice) => practice.Gateway.Server(Servers.CHAT_SVR_MGR)
        .On<GetChatSvrInfoByRoomKeyRequest, GetChatSvrInfoByRoomKeyResponse>(BroadCastSvrMgrMessageID.GET_CHAT_SVR_INFO_BY_ROOM_KEY, Locate);

    static GetChatSvrInfoByRoomKeyResponse Locate(Session from, GetChatSvrInfoByRoomKeyRequest request) => new()
    {
        result = 0,
        room_key = request.room_key,
        svr_info = new ChatSvrInfo { server_type = ChatServer.Type, server_id = ChatServer.Id },
    };
}
