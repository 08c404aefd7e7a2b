using proto.privatechat;

namespace Mochuan.Client.Features.Chat;

public static partial class PrivateChatCommand
{
    /// <summary>Deletes the user's side of all conversations.</summary>
    public static Question<DelAllSelfChatResponse> DelAllSelfChatRequest(Component owner) =>
        Ask<DelAllSelfChatRequest, DelAllSelfChatResponse>(owner, PRICHAT_MSG_ID.MTID_DELALLCHAT, new());
}
