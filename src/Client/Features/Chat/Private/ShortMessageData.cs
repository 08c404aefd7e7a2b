using proto.privatechat;
using Message = proto.privatechat.ChatInfo;

namespace Mochuan.Client.Features.Chat;

/// <summary>The user's private conversations as far as the client has seen them, and what is unread in them.</summary>
public sealed class ShortMessageData : SessionSingleton<ShortMessageData>
{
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
        if ((await PrivateChatCommand.GetUnreadCountRequest(this).Quietly()).Reply is { } reply)
            SetUnread(reply.unread_list.Where(entry => !HiddenConversations.Contains(entry.uid)).Sum(entry => entry.unread_count ?? 0));
    }

    public async void LoadConversations()
    {
        if ((await PrivateChatCommand.GetChatUserRequest(this).Quietly()).Reply is { } reply)
            SetConversations(reply.user_info);
    }

    public void SetConversations(List<PrivateUser> all)
    {
        conversations = all.FindAll(talk => talk is { target_info: not null, last_chat: not null });
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
    }

    /// <summary>Takes the newest messages with a partner, which the user sees now.</summary>
    /// <param name="newest">The newest first; several may share a second.</param>
    public void SetMessages(long partner, List<Message> newest)
    {
        messages[partner] = [.. newest.OrderBy(message => message.time).ThenBy(message => message.chat_id)];
        MarkRead(partner, newest.FirstOrDefault()?.chat_id);
    }

    public void OnSent(long partner, SendChatResponse reply)
    {
        Append(partner, reply.chat_info);
        if (reply.cur_money is not (0 or null))
            UserInfoData.Inst.UpdateSelfInfo();
        LoadConversations();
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
        SystemNoticesData.Inst.Refresh();
    }

    /// <summary>The conversation leaves the list at once.</summary>
    public async void Delete(long partner)
    {
        HiddenConversations.Add(partner);
        messages.Remove(partner);
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        if (await PrivateChatCommand.DelChatRequest(this, partner) is { Reply: not null })
            conversations.Remove(Find(partner)!);
        // What is still there shows again, and so does whatever the partner writes from now on.
        HiddenConversations.Remove(partner);
        Msgs.Inst.Fire(eEventType.PRIVATE_LIST_REFRESH);
        RefreshUnread();
        LoadConversations();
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
        await PrivateChatCommand.AlreadyReadRequest(this, partner, newest).Quietly();
        RefreshUnread();
    }

    void SetUnread(int count)
    {
        TotalPrivateNum = count;
        Msgs.Inst.Send(WEventType.UpdateAllNoRead);
    }
}
