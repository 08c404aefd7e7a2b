/*
 * Numbers the services behind the gateway, as carried in the server_type of a message head.
 * QGWChannel keeps the messages of SVR_TYPE_QGW for itself and passes others to QgwNetEvents,
 * which finds the service by this number and a callback by the number and message id together. A
 * head without a server type is read as 0, which no constant here uses.
 */
namespace Mochuan.Client.Net;

/// <summary>The services behind the gateway, each under the number by which it is reached.</summary>
public static class ServerType
{
    /// <summary>
    /// Messages under this number end in the channel's own Process, so a callback set for it
    /// through QgwNetEvents.SetCallback is not reached.
    /// </summary>
    public const int SVR_TYPE_QGW = 20001;
    public const int SVR_TYPE_LD_SVR = 20004;
    public const int SVR_TYPE_VIDEO_SMART_RECORD_CHESS_SVR = 20008;
    public const int SVR_TYPE_SHOP = 20017;
    public const int SVR_TYPE_MAINSVR_ADAPTOR = 20019;
    public const int SVR_TYPE_ONLINE_PUSH_SVR = 20027;
    public const int SVR_TYPE_TASK = 20028;
    public const int SVR_TYPE_GAME_MATCH = 20030;
    public const int SVR_TYPE_GAME_LDVS = 20031;
    public const int SVR_TYPE_GAME_LDVS_MGR = 20033;
    public const int SVR_TYPE_GAME_LDVS_RECORD = 20034;
    public const int SVR_TYPE_LIMIT_SVR = 20035;
    public const int SVR_TYPE_PRIVATECHAT = 20036;
    public const int SVR_TYPE_SYSTEM_NOTICE = 20037;
    public const int SVR_TYPE_SUPPORT_SVR_MGR = 20041;
    public const int SVR_TYPE_QIV_STATISTICS_SVR = 20042;
    public const int SVR_TYPE_USER_INFO_PANEL_SVR = 20043;
    public const int SVR_TYPE_ROOM_USER_LIST_SVR = 20045;
    public const int SVR_TYPE_FRIEND_SVR = 20047;
    public const int SVR_TYPE_GAME_SKILL = 20049;
    public const int SVR_TYPE_ORLEN = 20051;
    public const int SVR_TYPE_LUCKY_BOX_SVR_MGR = 20071;
    public const int SVR_TYPE_VOTE_SVR_MGR = 20073;
    public const int SVR_TYPE_VOTE_GAME_MGR = 20074;
    public const int SVR_TYPE_PC_REDPACKET_ADAPTOR = 20080;
    public const int SVR_TYPE_HomePageSvr = 20083;
    public const int SVR_TYPE_GameAiVs = 20084;
    public const int SVR_TYPE_LOTTERY_SVR = 20087;
    public const int SVR_TYPE_ADWATCH_SVR = 20090;
    public const int SVR_TYPE_MAGIC_EMOJI = 20092;
    public const int SVR_TYPE_SKIN_SVR = 20093;
    public const int SVR_TYPE_ITEM_MGR = 20096;
    public const int SVR_TYPE_QIV_PUSH = 20098;
    public const int USERINFO_SVR = 30004;
    public const int GAME_SVR_MGR = 30006;
    public const int EXERCISE_SVR = 30010;
    public const int CHESSBOOK_SVR = 30012;
    public const int BROADCAST_SVR_MGR = 30016;
    /// <summary>
    /// Unlike 30016 it has no entry in the service table of QgwNetEvents: a message that no call
    /// awaits is handled only by a callback set for its id.
    /// </summary>
    public const int BROADCAST_SVR = 30017;
    public const int CHAT_SVR_MGR = 30021;
    public const int CHAT_SVR = 30022;
    public const int StatisticsSvr = 30026;
    public const int OB_MEMBER_SVR = 30042;
    public const int GM_SVR = 30043;
    /// <summary>
    /// Its service also gets the server_id of the head, or 0 when that is missing.
    /// </summary>
    public const int ONLINE_STATE_SVR = 30048;
    public const int AI_SVR = 30058;
    public const int POPUP_SVR = 30059;
    public const int POS_JUDGE_SVR = 30064;
    public const int CHALLENGE_MGR = 30070;
    public const int CHAMPION_SVR = 30071;
    public const int AI_COACH_SVR = 30072;
    /// <summary>
    /// The same message id under 30006 and 31000 stays apart, because callbacks are keyed by server
    /// type and id together.
    /// </summary>
    public const int GAME_SVR = 31000;

    /// <summary>The lobby of the PC client, where some of the games are that can be watched.</summary>
    public const int SVR_TYPE_PC_LOBBYSVR = 10000;
}
