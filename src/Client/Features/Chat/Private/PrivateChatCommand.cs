using proto.privatechat;
using static proto.privatechat.PRICHAT_MSG_ID;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks of the private-chat server.</summary>
public static partial class PrivateChatCommand
{
    const int PageSize = 50;

    public static void LoginChatRequest() =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)MTID_LOGINCHAT, new LoginChatRequest(), ServerType.SVR_TYPE_PRIVATECHAT);

    public static Question<GetUnreadCountResponse> GetUnreadCountRequest(Component owner) =>
        Ask<GetUnreadCountRequest, GetUnreadCountResponse>(owner, MTID_GET_UNREAD_COUNT, new());

    public static Question<GetChatUserResponse> GetChatUserRequest(Component owner) =>
        Ask<GetChatUserRequest, GetChatUserResponse>(owner, MTID_GET_CHATUSER, new() { last_uid = 0, last_chat_id = 0, max_count = PageSize });

    public static Question<GetChatResponse> GetChatRequest(Component owner, long partner) =>
        Ask<GetChatRequest, GetChatResponse>(owner, MTID_GET_CHAT, new() { target_uid = partner, last_chat_id = 0, max_count = PageSize });

    public static Question<SendChatResponse> SendChatRequest(Component owner, long partner, string text) =>
        Ask<SendChatRequest, SendChatResponse>(owner, MTID_SEND_PRIVATECHAT, new() { target_uid = partner, content = text });

    public static Question<AlreadyReadResponse> AlreadyReadRequest(Component owner, long partner, long? newest) =>
        Ask<AlreadyReadRequest, AlreadyReadResponse>(owner, MTID_ALREADY_READ, new() { other_uid = partner, max_chat_id = newest });

    public static Question<DelChatResponse> DelChatRequest(Component owner, long partner) =>
        Ask<DelChatRequest, DelChatResponse>(owner, MTID_DELCHAT, new() { other_uid = { partner } });

    public static Question<SearchChatUserResponse> SearchChatUserRequest(Component owner, string name) =>
        Ask<SearchChatUserRequest, SearchChatUserResponse>(owner, MTID_SEARCH_CHATUSER, new() { name = name });

    static Question<TReply> Ask<T, TReply>(Component owner, PRICHAT_MSG_ID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_PRIVATECHAT);
}
