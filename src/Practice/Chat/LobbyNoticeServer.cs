/*
 * Takes one request to share something and pushes a notice of it to every user on the gateway. Two
 * daily counters guard it: one for the thing itself, one for the user's shares in total. Share
 * checks both before anything is sent, and Words picks the text for each reader.
 */
using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Practice.Chat;

/// <summary>Passes what a user shares on to the hall, each thing once a day.</summary>
sealed class LobbyNoticeServer(PracticeContext practice)
{
    const int SharedAlready = (int)ERROR_CODE.ERROR_LOBBY_NOTICE_COUNT_LIMIT, SharesADay = 20, LongestText = 120;

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_SYSTEM_NOTICE);

    public static void AddTo(PracticeContext practice)
    {
        var lobby = new LobbyNoticeServer(practice);
        lobby.server.On<NoticeLobbyRequest, NoticeLobbyResponse>(MTID_NOTICE_LOBBY, lobby.Share);
    }

    NoticeLobbyResponse Share(Session from, NoticeLobbyRequest request)
    {
        // What makes two shares the same thing: type, id and address together. The address goes in
        // as a digest, and a missing one counts as empty, so the same id with another address is a
        // new thing.
        var thing = $"lobby.{request.notice_type}.{request.id}.{FileMD5Helper.OfText(request.url ?? "")}";
        // The order matters: a repeated thing is refused before TryUse, so it costs none of the
        // day's 20 shares. Both refusals give the same code.
        if (practice.Counters.Today(from.Uid, thing) > 0 || !practice.Counters.TryUse(from.Uid, "lobby.shares", SharesADay))
            return new() { result = SharedAlready };
        // Counted only once the share is accepted, so a thing refused for the daily limit is not
        // marked as shared.
        practice.Counters.Add(from.Uid, thing);
        var user = practice.Accounts[from.Uid];
        foreach (var reader in practice.Gateway.Users)
            server.Push(reader, MTID_NOTICE_LOBBY_NOTIFY, new NoticeLobbyNotify
            {
                sender = new()
                {
                    uid = user.Uid,
                    nick_name = user.Nickname,
                    english_name = user.GlobalName,
                    country = user.Country,
                    grade = user.Grade,
                    member_type = (int)practice.Memberships.MemberType(user.Uid),
                },
                text = new() { text_content = Words(reader, request) },
                // A notice leads to no page but the service's own.
                url = request.url?.StartsWith(practice.Web.Address + "/", StringComparison.Ordinal) == true ? request.url : "",
                notice_type = request.notice_type ?? 0,
            });
        return new() { result = 0 };
    }

    /// <summary>A run of the AI pass comes without words.</summary>
    string Words(long reader, NoticeLobbyRequest request) => string.IsNullOrEmpty(request.notice_content)
        ? practice.Translate(reader, "我在AI闯关中通过了{0}关，快来试试", request.barrier ?? 0)
        : StringHelper.Cut(request.notice_content, LongestText);
}
