/*
 * Handles private messages between two users, on top of the store in PrivateMessages. Each user
 * works on their own copies, so reading or deleting changes nothing for the partner. Send checks
 * the message, counts it against the daily allowance, stores the sender's copy, and has Deliver
 * store and push the receiver's. A house partner keeps no copy but answers with a fixed text. The
 * lists, the unread counts and the search are all drawn from Conversations.
 */
using proto.privatechat;
using static ConstCfg.ErrorCode;
using static proto.privatechat.PRICHAT_MSG_ID;

namespace Mochuan.Practice.Chat;

/// <summary>Messages from one user to another, kept for whoever is offline.</summary>
sealed class PrivateChatServer(PracticeContext practice)
{
    public const int DailyMessages = 200, MembersDailyMessages = 2000;

    const int LongestMessage = 500, LongestList = 50;
    const string SentCounter = "chat.private";

    readonly PrivateMessages messages = new(practice.Database);
    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_PRIVATECHAT);

    public static void AddTo(PracticeContext practice)
    {
        var chat = new PrivateChatServer(practice);
        chat.server.On(MTID_LOGINCHAT, chat.LogIn);
        chat.server.On(MTID_GET_UNREAD_COUNT, chat.CountUnread);
        chat.server.On(MTID_GET_CHATUSER, chat.List);
        chat.server.On<GetChatRequest, GetChatResponse>(MTID_GET_CHAT, chat.Open);
        chat.server.On<SendChatRequest, SendChatResponse>(MTID_SEND_PRIVATECHAT, chat.Send);
        chat.server.On<AlreadyReadRequest, AlreadyReadResponse>(MTID_ALREADY_READ, chat.MarkRead);
        chat.server.On<DelChatRequest, DelChatResponse>(MTID_DELCHAT, chat.Delete);
        chat.server.On(MTID_DELALLCHAT, chat.DeleteAll);
        chat.server.On<SearchChatUserRequest, SearchChatUserResponse>(MTID_SEARCH_CHATUSER, chat.Search);
    }

    /// <summary>
    /// Tells the client how many messages it has sent today and how many it may send, from the same
    /// counter and allowance that Send uses.
    /// </summary>
    LoginChatResponse LogIn(Session from) => new()
    {
        err_code = 0,
        send_chat_count = practice.Counters.Today(from.Uid, SentCounter),
        free_send_count = Allowance(from.Uid),
        mobi_price = 0,
    };

    GetUnreadCountResponse CountUnread(Session from)
    {
        var reply = new GetUnreadCountResponse { err_code = 0 };
        reply.unread_list.AddRange(Conversations(from.Uid).Where(talk => talk.unread_count > 0)
            .Select(talk => new UnreadInfo { uid = talk.target_info.uid, unread_count = talk.unread_count }));
        return reply;
    }

    /// <summary>What is unread is always listed. Clients sort by the last message.</summary>
    GetChatUserResponse List(Session from)
    {
        var reply = new GetChatUserResponse { err_code = 0 };
        // The sort is stable, so both groups stay newest first. With 60 conversations, 3 of them
        // unread, the list holds those 3 and then the 47 newest others.
        reply.user_info.AddRange(Conversations(from.Uid).OrderByDescending(talk => talk.unread_count > 0).Take(LongestList));
        return reply;
    }

    /// <summary>
    /// Gives the newest messages with one partner, newest first. It marks nothing as read; clients
    /// do that with a request of its own.
    /// </summary>
    GetChatResponse Open(Session from, GetChatRequest request)
    {
        if (practice.Accounts.ByUid(request.target_uid ?? 0) is not { } partner)
            return new() { err_code = (int)NEC_PRIVATECHAT_USER_NOT_EXIST };
        var reply = new GetChatResponse { err_code = 0, target_info = Describe(partner) };
        reply.chat_info.AddRange(messages.Between(from.Uid, partner.Uid, LongestList));
        return reply;
    }

    /// <summary>
    /// The checks run from the partner to the text to the block, and the counter comes last, so a
    /// message refused for another reason uses up nothing of the day's allowance.
    /// </summary>
    SendChatResponse Send(Session from, SendChatRequest request)
    {
        var text = request.content ?? "";
        var allowance = Allowance(from.Uid);
        if (practice.Accounts.ByUid(request.target_uid ?? 0) is not { } partner)
            return new() { err_code = (int)NEC_PRIVATECHAT_USER_NOT_EXIST };
        // A message to oneself is refused, because both copies would fall into the same
        // conversation of the same owner.
        if (string.IsNullOrWhiteSpace(text) || text.Length > LongestMessage || partner.Uid == from.Uid)
            return new() { err_code = (int)NEC_PRIVATECHAT_INVALID_PARAM };
        if (practice.Relations.Blocks(partner.Uid, from.Uid))
            return new() { err_code = (int)NEC_PRIVATECHAT_BLACK };
        // The allowance tells which limit was met: 200 gives the code for ordinary users, any
        // other the code for members. The two constants must therefore differ.
        if (!practice.Counters.TryUse(from.Uid, SentCounter, allowance))
            return new()
            {
                err_code = (int)(allowance == DailyMessages ? NEC_PRIVATECHAT_COUNT_LIMIT : NEC_PRIVATECHAT_VIP_COUNT_LIMIT),
                err_desc = practice.Translate(from.Uid, "今天的{0}条私信已用完", allowance),
            };

        // The sender's copy is the one returned, because its id is the one that the sender's later
        // requests refer to.
        var sent = messages.Add(from.Uid, from.Uid, partner.Uid, text, practice.Now);
        if (!partner.IsHouse)
            Deliver(practice.Accounts[from.Uid], partner.Uid, text);
        else if (!practice.Relations.Blocks(from.Uid, partner.Uid))
            Deliver(partner, from.Uid, practice.Translate(from.Uid, "我是练习服务的电脑棋手，只会下棋，不会聊天。"));
        return new()
        {
            err_code = 0,
            chat_id = sent.chat_id,
            chat_info = sent,
            send_chat_count = practice.Counters.Today(from.Uid, SentCounter),
            free_send_count = allowance,
            mobi_price = 0,
        };
    }

    /// <summary>
    /// Stores the receiver's copy while building the push, so the message is in their conversation
    /// whether or not the push reaches them.
    /// </summary>
    void Deliver(Account sender, long receiver, string text) => server.Push(receiver, MTID_SEND_CHATNOTIFY, new ChatNotify
    {
        chat_info = messages.Add(receiver, sender.Uid, receiver, text, practice.Now),
        sender_info = Describe(sender),
    });

    /// <summary>
    /// A missing partner or id becomes 0, which marks nothing, as message ids begin at 1.
    /// </summary>
    AlreadyReadResponse MarkRead(Session from, AlreadyReadRequest request)
    {
        messages.MarkRead(from.Uid, request.other_uid ?? 0, request.max_chat_id ?? 0);
        return new() { err_code = 0 };
    }

    DelChatResponse Delete(Session from, DelChatRequest request)
    {
        request.other_uid.ForEach(partner => messages.Delete(from.Uid, partner));
        return new() { err_code = 0 };
    }

    DelAllSelfChatResponse DeleteAll(Session from)
    {
        messages.DeleteAll(from.Uid);
        return new() { err_code = 0 };
    }

    SearchChatUserResponse Search(Session from, SearchChatUserRequest request)
    {
        // An unknown name gives no uid, which matches no conversation. A known user with whom
        // there is no conversation gets the same code.
        var partner = practice.Accounts.ByName(request.name ?? "");
        var found = Conversations(from.Uid).FirstOrDefault(talk => talk.target_info.uid == partner?.Uid);
        return new() { err_code = found is null ? (int)NEC_PRIVATECHAT_USER_NOT_EXIST : 0, user_info = found };
    }

    /// <summary>
    /// Adds the partner's current profile to each stored conversation and keeps the store's order,
    /// newest first, on which List relies.
    /// </summary>
    IEnumerable<PrivateUser> Conversations(long uid) => messages.Conversations(uid).Select(talk =>
        new PrivateUser { target_info = Describe(practice.Accounts[talk.Partner]), last_chat = talk.Last, unread_count = talk.Unread });

    /// <summary>
    /// Looked up on each call, so a change of membership counts at once, while the number already
    /// sent today stays.
    /// </summary>
    int Allowance(long uid) => practice.Memberships.MemberType(uid) == MemberTier.None ? DailyMessages : MembersDailyMessages;

    TargetInfo Describe(Account user) => new()
    {
        uid = user.Uid,
        nickname = user.Nickname,
        globalname = user.GlobalName,
        avator_url = practice.AvatarOf(user),
        country = user.Country,
        grade = user.Grade,
        gender = Account.Gender,
    };
}
