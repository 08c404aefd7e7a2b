using proto.chat_mgr;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the messages of the room-chat manager, which says where the chat of a room is held.</summary>
public static class NewGameChatMGRNetEvents
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0 || msgID != (int)BroadCastSvrMgrMessageID.GET_CHAT_SVR_INFO_BY_ROOM_KEY
            || NetMessage.DecodeProto<GetChatSvrInfoByRoomKeyResponse>(bytes) is not { } answer)
            return;
        if (answer is { result: 0, svr_info.server_id: { } server })
            NewFrameChatManage.Inst.OnChatServer(answer.room_key, server);
        else
            Log.Error($"GET_CHAT_SVR_INFO_BY_ROOM_KEY result: {answer.result}");
    }
}
