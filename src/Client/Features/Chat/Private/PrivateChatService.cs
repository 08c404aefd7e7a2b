using proto.privatechat;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the messages that other users write.</summary>
public static class PrivateChatService
{
    public static void PrivateChatServiceProcess(int result, int msgID, byte[]? bytes)
    {
        if (result == 0 && msgID == (int)PRICHAT_MSG_ID.MTID_SEND_CHATNOTIFY
            && NetMessage.DecodeProto<ChatNotify>(bytes) is { chat_info: { } message, sender_info: { uid: not null } sender })
            ShortMessageData.Inst.Receive(sender, message);
    }
}
