using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Practice.Chat;

/// <summary>What the service says to everybody: in the hall that the next game with commentary begins, and to one who has been here for long that a rest is due.</summary>
sealed class HallAnnouncements(PracticeContext practice)
{
    const double SecondsBetweenLooks = 10;
    const int HoursToARest = 2;

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_SYSTEM_NOTICE);

    /// <summary>Since when each user is here, or has last been reminded.</summary>
    readonly Dictionary<long, double> since = [];

    long? announced;

    public static void AddTo(PracticeContext practice)
    {
        var announcements = new HallAnnouncements(practice);
        practice.Every(SecondsBetweenLooks, announcements.Announce);
        practice.Every(SecondsBetweenLooks, announcements.AdviseRest);
    }

    /// <summary>The game that is on when the service starts is no news.</summary>
    void Announce()
    {
        var room = practice.Broadcasts.House.First();
        var isNew = announced is not null && announced != room.Key.create_time;
        announced = room.Key.create_time;
        if (!isNew)
            return;
        var rule = room.Summarize().Rule;
        var (black, white) = (practice.Accounts[rule.black_uid ?? 0], practice.Accounts[rule.white_uid ?? 0]);
        foreach (var reader in practice.Gateway.Users)
        {
            var language = practice.Accounts[reader].Language;
            server.Push(reader, MTID_LOBBY_CHAT_TRUMPET_ANNOUNCEMENT_NOTIFY, new LobbyChatTrumpetAnnouncementNotify
            {
                sender = new()
                {
                    uid = white.Uid,
                    nick_name = language.NameOf(white),
                    english_name = white.GlobalName,
                    country = white.Country,
                    grade = white.Grade,
                },
                text = new() { text_content = language.Translate("我和{0}的讲解局开始了，欢迎观战", language.NameOf(black)) },
                hyperlink = new() { hyperlink_room_key = room.Key.TransferRoomKey() },
            });
        }
    }

    /// <summary>Not in the middle of a game.</summary>
    void AdviseRest()
    {
        var users = practice.Gateway.Users.ToHashSet();
        foreach (var gone in since.Keys.Except(users).ToList())
            since.Remove(gone);
        foreach (var uid in users)
        {
            if (since.TryAdd(uid, practice.Time) || practice.Time - since[uid] < HoursToARest * 3600 || practice.IsBusy(uid))
                continue;
            since[uid] = practice.Time;
            server.Push(uid, MTID_SYSTEM_MESSAGE_NOTIFY, new SystemMessageNotify
            {
                uid = uid,
                type = (int)SystemMessageType.SMT_TIPS,
                message = practice.Translate(uid, "已经在线{0}小时了，休息一下眼睛吧", HoursToARest),
            });
        }
    }
}
