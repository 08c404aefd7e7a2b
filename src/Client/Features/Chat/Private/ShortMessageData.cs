using proto.privatechat;
using Message = proto.privatechat.ChatInfo;

namespace Mochuan.Client.Features.Chat;

/// <summary>The user's private conversations as far as the client has seen them, and what is unread in them.</summary>
public sealed class ShortMessageData : SessionSingleton<ShortMessageData>
{
    const int NoMessages = 150000;

    readonly Dictionary<long, List<Message>> messages = [];
    List<PrivateUser> conversations = [];

    public int TotalPrivateNum { get; private set; }

    /// <summary>The one with the newest message first.</summary>
    public IEnumerable<PrivateUser> Conversations =>
        conversations.Where(talk => !HiddenConversations.Contains(talk.target_info.uid)).OrderByDescending(talk => talk.last_chat.time);

    public static string NameOf(TargetInfo user) =>
        StringHelper.CutName(UserInfoHelp.GetUserShowName(user.country ?? 0, user.nickname ?? "", user.globalname ?? ""));

    /// <summary>Oldest first.</summary>
    public List<Message> MessagesWith(long partner) => messages.TryGetValue(partner, out var known) ? known : messages[partner] = [];

    public async void RefreshUnread()
    {
        if (await PrivateChatCommand.GetUnreadCountRequest(this) is { err_code: 0 or null } reply)
            SetUnread(reply.unread_list.Where(entry => !HiddenConversations.Contains(entry.uid)).Sum(entry => entry.unread_count ?? 0));
    }

    /// <summary>False when the server has not answered.</summary>
    public async Task<bool> LoadConversations()
    {
        if (await PrivateChatCommand.GetChatUserRequest(this) is not { } reply)
            return false;
        conversations = reply.err_code is 0 or null ? reply.user_info.FindAll(talk => talk is { target_info: not null, last_chat: not null }) : [];
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        return true;
    }

    /// <summary>Fetches the newest messages with a partner and marks them read. Gives the partner; null when they could not be had.</summary>
    public async Task<TargetInfo?> Open(long partner)
    {
        if (await PrivateChatCommand.GetChatRequest(this, partner) is not { err_code: 0 or null or NoMessages } reply)
            return null;
        // The reply lists the newest first, and several may share a second.
        messages[partner] = [.. reply.chat_info.OrderBy(message => message.time).ThenBy(message => message.chat_id)];
        MarkRead(partner, reply.chat_info.FirstOrDefault()?.chat_id);
        return reply.target_info;
    }

    /// <summary>The reply; null when none came.</summary>
    public async Task<SendChatResponse?> Send(long partner, string text)
    {
        var reply = await PrivateChatCommand.SendChatRequest(this, partner, text);
        if (reply is not { err_code: 0 or null, chat_info: { } sent })
            return reply;
        Append(partner, sent);
        if (reply.cur_money is not (0 or null))
            UserInfoData.Inst.UpdateSelfInfo();
        LoadConversations().Forget();
        return reply;
    }

    public void Receive(TargetInfo sender, Message message)
    {
        var partner = sender.uid!.Value;
        var talk = Find(partner);
        if (talk is null)
            conversations.Add(talk = new() { target_info = sender });
        talk.last_chat = message;
        Append(partner, message);
        if (WindowManger.Inst.FindAll<PrivateChatView>().Any(view => view.Partner == partner))
            MarkRead(partner, message.chat_id);
        else
        {
            talk.unread_count = (talk.unread_count ?? 0) + 1;
            SetUnread(TotalPrivateNum + 1);
        }
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        SystemNotifyCommand.GetSystemNoticeTotalListRequest(markRead: false);
    }

    /// <summary>The conversation leaves the list at once.</summary>
    public async void Delete(long partner)
    {
        HiddenConversations.Add(partner);
        messages.Remove(partner);
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        if (await PrivateChatCommand.DelChatRequest(this, partner) is not { err_code: 0 or null })
        {
            Tips.TellNoAnswer();
            return;
        }
        // Whatever the partner writes from now on must show again.
        conversations.Remove(Find(partner)!);
        HiddenConversations.Remove(partner);
        RefreshUnread();
        await LoadConversations();
    }

    PrivateUser? Find(long partner) => conversations.Find(talk => talk.target_info.uid == partner);

    void Append(long partner, Message message)
    {
        HiddenConversations.Remove(partner);
        // An answer may be read before the reply to the message that it answers.
        messages[partner] = [.. MessagesWith(partner).Append(message).DistinctBy(each => each.chat_id).OrderBy(each => each.chat_id)];
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
    }

    async void MarkRead(long partner, long? newest)
    {
        Find(partner)?.unread_count = 0;
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        await PrivateChatCommand.AlreadyReadRequest(this, partner, newest);
        RefreshUnread();
    }

    void SetUnread(int count)
    {
        TotalPrivateNum = count;
        Msgs.Inst.Send(WEventType.UpdateAllNoRead);
    }
}
