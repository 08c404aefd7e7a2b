/*
 * Takes complaints about an opponent or about a named user, writes them to one table, and tells
 * the user in their language that they are stored. Nothing here acts on a complaint afterwards. A
 * request for an online game master is answered with the profile of a house account.
 */
using proto.gm;
using proto.system_notice;
using static proto.gm.MsgTypeID;

namespace Mochuan.Practice.Chat;

/// <summary>Complaints. No person moderates this service: it stores them and says so, and a house player takes the calls.</summary>
sealed class ModerationServer(PracticeContext practice)
{
    const int Refused = 1, LongestReason = 500;
    const string Stored = "举报已记录在本机。练习服务没有人工网管。";

    readonly MessageServer server = practice.Gateway.Server(Servers.GM_SVR);

    public static void AddTo(PracticeContext practice)
    {
        // Defines the table into which Store writes, before any handler is registered that could
        // call it.
        practice.Database.Define(
            "complaints", "CREATE TABLE complaints (id INTEGER PRIMARY KEY, uid INTEGER, respondent INTEGER, reason TEXT, time INTEGER)");
        var moderation = new ModerationServer(practice);
        moderation.server.On<UserComplaintAiRequest, UserComplaintAiResponse>(MTID_GM_USER_COMPLAINT_AI, moderation.ComplainOfGame);
        moderation.server.On<UserSMSComplaintRequest, UserSMSComplaintResponse>(MTID_GM_USER_SMSCOMPLAINT_REQUEST, moderation.ComplainOfUser);
        moderation.server.On(MITD_GM_GET_ONLINE_GM, moderation.FindGameMaster);
    }

    /// <summary>Clients do not read the reply; they learn the outcome from a push.</summary>
    UserComplaintAiResponse ComplainOfGame(Session from, UserComplaintAiRequest request)
    {
        // Starts as a success; the branch without an opponent turns it into a refusal.
        var outcome = new UserComplaintResponse { error_code = 0, error_msg = practice.Translate(from.Uid, Stored) };
        if (practice.Games.Find(from.Uid)?.Seats.FirstOrDefault(seat => seat.Uid != from.Uid) is { } opponent)
        {
            // Only the curse type is stored as abuse; any other type, or none, becomes a ruling.
            Store(from.Uid, opponent.Uid, request.compaint_type_ai == (int)ComplaintAiType.ComplaintAiType_Curse ? "abuse" : "ruling");
            practice.Notices.Send(from.Uid, SystemNoticeType.NOTICE, "系统通知", Stored);
        }
        else
            (outcome.error_code, outcome.error_msg) = (Refused, practice.Translate(from.Uid, "对局已结束"));
        // The push carries the text, and the reply after it repeats only the code.
        server.Send(from, MTID_GM_USER_COMPLAINT_REQUEST, outcome);
        return new() { result = outcome.error_code };
    }

    UserSMSComplaintResponse ComplainOfUser(Session from, UserSMSComplaintRequest request)
    {
        // A missing respondent is looked up as 0. The reason must have 1 to 500 characters, so
        // null, empty and 501 are all refused, and nothing is stored.
        if (practice.Accounts.ByUid(request.respondent_user?.uid ?? 0) is not { } respondent || request.reason is not { Length: > 0 and <= LongestReason })
            return new() { result = Refused, result_msg = practice.Translate(from.Uid, "举报失败") };
        Store(from.Uid, respondent.Uid, request.reason);
        return new() { result = 0, result_msg = practice.Translate(from.Uid, Stored) };
    }

    GetOnlineGmResponse FindGameMaster(Session from)
    {
        // Needs at least one house account, since First throws when it finds none.
        var master = practice.Accounts.All.First(account => account.IsHouse);
        return new()
        {
            result = 0,
            gm_user_info = new()
            {
                uid = master.Uid,
                nickname = master.Nickname,
                englishname = master.GlobalName,
                country = master.Country,
                avatar_url = practice.AvatarOf(master),
            },
        };
    }

    /// <summary>
    /// The values follow the order of the table's columns, so a new column must be added in both
    /// places. The NULL lets the database assign the id.
    /// </summary>
    void Store(long uid, long respondent, string reason) =>
        practice.Database.Run($"INSERT INTO complaints VALUES (NULL, {uid}, {respondent}, {reason}, {practice.Now})");
}
