using LegacyQivwq;
using proto;
using proto.exercises;
using proto.friends;
using proto.game_ldvs;
using proto.shop;
using proto.task;
using static Mochuan.Rules.ServerType;
using Coach = proto.ai_coach_svr.ClientMessageID;

namespace Mochuan.Online.Net;

/// <summary>
/// The requests that pay, grant or use up something, or change what is kept. Each carries a number of its own, by which the service
/// knows it again: it is carried out once and answered each time, so it can be sent until its answer has come.
/// </summary>
public static class RepeatedRequests
{
    static readonly HashSet<(int ServerType, int MessageId)> OfGateway =
    [
        .. Of(SVR_TYPE_SHOP, QSHOP_MSG_ID.MTID_M_BUY_QIV_GOODS, QSHOP_MSG_ID.MTID_M_CLAIM_QIV_GOODS, QSHOP_MSG_ID.MTID_M_CANCEL_SUBSCRIBE,
            QSHOP_MSG_ID.MTID_QIV_USE_ITEM, QSHOP_MSG_ID.MTID_QIV_CANCEL_USE_ITEM,
            QSHOP_MSG_ID.MTID_CHANGE_FLY_CUTTER_GRADE, QSHOP_MSG_ID.MTID_CHANGE_FLY_CUTTER_RECORD,
            // Takes no money yet, but whoever places an order waits for the page that does.
            QSHOP_MSG_ID.MTID_M_PAY_ORDER),
        .. Of(SVR_TYPE_TASK, TASK_MSG_ID.MTID_GET_APP_ONLINE_TREE_AWARD, TASK_MSG_ID.MTID_GET_TASK_AWARD_BY_BILL,
            TASK_MSG_ID.MTID_GET_ALL_CUR_TASK_AWARD, TASK_MSG_ID.MTID_GET_TASK_AWARD, TASK_MSG_ID.MTID_GET_ALL_TASK_AWARD,
            TASK_MSG_ID.MTID_GET_CUR_SEASON_AWARD, TASK_MSG_ID.MTID_GET_ALL_SEASON_AWARD, TASK_MSG_ID.MTID_CHECK_VOTE_REBATE),
        .. Of(SVR_TYPE_LOTTERY_SVR, lottery_svr.ClientMsgID.MTID_DO_LOTTERY),
        .. Of(SVR_TYPE_ITEM_MGR, proto.item_mgr.MessageID.OBTAIN_MULTI_FREE),
        .. Of(SVR_TYPE_MAGIC_EMOJI, proto.magic_emoji.MagicEmojiMessageID.SEND_MAGIC_EMOJI),

        .. Of(POS_JUDGE_SVR, pos_judge_svr.POS_MSG_ID.MTID_ORLEN_REPLAY, pos_judge_svr.POS_MSG_ID.MTID_ADVANCED_POS_JUDGE,
            pos_judge_svr.POS_MSG_ID.MTID_NEW_ORLEN_REPLAY, pos_judge_svr.POS_MSG_ID.MTID_NEW_ORLEN_RECOMMAND, pos_judge_svr.POS_MSG_ID.MTID_ORLEN_REPORT),
        .. Of(AI_COACH_SVR, Coach.OBTAIN_FREE_PRIVILEGE, Coach.CONVERT_TO_AI_COACH_ANALYZE, Coach.GET_AI_COACH_RECOMMAND,
            // Both may use up a trial pass.
            Coach.FETCH_AI_COACH_LIVE_HAND_ANALYSIS, Coach.GET_AI_COACH_INFO),
        .. Of(SVR_TYPE_ORLEN, orlen.ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_REQUEST),
        .. Of(SVR_TYPE_GameAiVs, game_ai_vs.ClientMsgID.MIT_FETCH_AI_VS_QUESTION_LIST, game_ai_vs.ClientMsgID.MIT_ANSWER_AI_VS_QUESTION),

        .. Of(EXERCISE_SVR, QivwqExercisesMessageID.QIVWQ_CHALLENGE, QivwqExercisesMessageID.QIVWQ_REPORT_CHALLENGE_RESULT,
            QivwqExercisesMessageID.QIVWQ_FINISH_EXERCISES, QivwqExercisesMessageID.QIVWQ_VIEW_ANSWER,
            QivwqExercisesMessageID.QIVWQ_MONEY_VIEW_ANSWER, QivwqExercisesMessageID.QIVWQ_SHARE_EXERCISES),
        .. Of(SVR_TYPE_LD_SVR, LdqsMessageID.MID_CS_MAKE_A_QUESTION, LdqsMessageID.MID_CS_MAKE_QB_QUESTION, LdqsMessageID.MID_CS_MAKE_A_PSQUESTION,
            LdqsMessageID.MTD_CS_REWARD_ONE_ANSWERER, LdqsMessageID.MTD_CS_RS_ANSWER_ONE_QUESTION, LdqsMessageID.MID_CS_SUBMIT_ANSWER,
            LdqsMessageID.MID_CS_UPDOWN_EXAM, LdqsMessageID.MID_CS_SEE_ANSWER),
        .. Of(SVR_TYPE_GAME_LDVS_RECORD, proto.game_ldvs_record.LDVSGameMessageID.LDVS_VIEW_ANSWER),
        .. Of(SVR_TYPE_GAME_LDVS, LDVSGameMessageID.LDVS_FENG_HUANG_NIE_PAN, LDVSGameMessageID.LDVS_QI_SHEN_FU_TI,
            LDVSGameMessageID.LDVS_YI_HUA_JIE_MU, LDVSGameMessageID.LDVS_DOU_ZHUAN_XING_YI),

        .. Of(GAME_SVR_MGR, proto.room.RoomMessageID.GC_GAME_RULE_ANSWER_REQUEST),
        .. Of(SVR_TYPE_SUPPORT_SVR_MGR, support.SupportSvrMgrClientMsgID.MIT_BET_GAME_MSG),
        .. Of(SVR_TYPE_VOTE_SVR_MGR, vote_svr.VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG),
        .. Of(SVR_TYPE_LUCKY_BOX_SVR_MGR, lucky_box_svr.LuckyBoxSvrMgrClientMsgID.MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG),
        .. Of(CHAMPION_SVR, proto.champion.ChampionMsgID.BUY_AND_PRESENT),

        .. Of(SVR_TYPE_PC_REDPACKET_ADAPTOR, proto.pc_redpacket_adaptor.EN_REDPACKET_MSGID.MTID_SEND_RED_PACKET),
        .. Of(CHAT_SVR, proto.chat.BroadCastSvrMgrMessageID.SEND_MESSAGE),
        .. Of(SVR_TYPE_PRIVATECHAT, proto.privatechat.PRICHAT_MSG_ID.MTID_SEND_PRIVATECHAT),
        .. Of(SVR_TYPE_SYSTEM_NOTICE, proto.system_notice.SYSTEM_NOTICE_MSG_ID.MTID_NOTICE_LOBBY),
        .. Of(SVR_TYPE_FRIEND_SVR, FRIEND_MSG_ID.MTID_ADD_FOLLOW, FRIEND_MSG_ID.MTID_DELETE_FOLLOW, FRIEND_MSG_ID.MTID_ADD_BLACK, FRIEND_MSG_ID.MTID_DELETE_BLACK),
        .. Of(SVR_TYPE_HomePageSvr, home_page_svr.ClientMsgID.MIT_SUBSCRIBE_LIVE, home_page_svr.ClientMsgID.MIT_UNSUBSCRIBE_LIVE),
        .. Of(CHESSBOOK_SVR, proto.chessbook.F_CHESSBOOK_MSG_ID.MTID_ADD_RECORD_CHESSBOOK),
    ];

    static readonly HashSet<MsgTypeID> OfTransit =
    [
        MsgTypeID.MTID_CS_MOBILE_SEND_RED_PACKET_REQUEST, MsgTypeID.MTID_CS_SNATCH_RED_PACKET_SECOND_REQUEST, MsgTypeID.MTID_CS_MOBILE_BET,
        MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_CS_FETCHSCORE, MsgTypeID.MTID_CS_FETCHSALLSCORE_REQ, MsgTypeID.MTID_CS_GOSHAREREQ,
        MsgTypeID.MTID_CS_ADD_FRIEND, MsgTypeID.MTID_CS_DELETE_FRIEND,
        // Changes nothing, but whoever taps a packet wants it.
        MsgTypeID.MTID_CS_SNATCH_RED_PACKET_FIRST_REQUEST,
    ];

    /// <summary>Pages that do the same thing once, however often the same request comes.</summary>
    static readonly string[] OfWeb = ["/adwatch/AdWatchReport", "/shop/FaceIdentityCheckResult", PracticeAddress.PayPath];

    /// <summary>Only the practice service is known to remember its answers. Any other might carry a request out twice.</summary>
    static bool IsRemembered => ServiceSettings.Inst.IsPractice;

    /// <summary>A new number for a request to the gateway, which its reply brings back. It is negative for one that is sent once only.</summary>
    public static long NumberFor(int serverType, int messageId) => Number(OfGateway.Contains((serverType, messageId)));

    /// <summary>The same for the transit server.</summary>
    public static long NumberFor(MsgTypeID id) => Number(OfTransit.Contains(id));

    /// <summary>How often a web page is asked before it counts as silent.</summary>
    public static int TriesFor(string url) => IsRemembered && OfWeb.Any(url.EndsWith) ? AwaitedCalls.MostTries : 1;

    /// <summary>The number that a reply has brought back; 0 for none, as with all other servers.</summary>
    public static long NumberOf(long? inReply) => IsRemembered ? inReply ?? 0 : 0;

    static long Number(bool isRepeated) => !IsRemembered ? 0 : isRepeated ? QGWChannel.SlefAddClientSessionId() : -QGWChannel.SlefAddClientSessionId();

    static IEnumerable<(int, int)> Of<T>(int serverType, params T[] ids) where T : Enum =>
        ids.Select(id => (serverType, Convert.ToInt32(id, CultureInfo.InvariantCulture)));
}
