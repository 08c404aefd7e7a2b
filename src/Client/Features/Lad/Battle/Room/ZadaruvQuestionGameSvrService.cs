using proto.game_ldvs;
using proto.game_skill;
using static Mochuan.Rules.NetMessage;
using static proto.game_ldvs.LDVSGameMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>Takes the battle room's replies and pushes.</summary>
static class ZadaruvQuestionGameSvrService
{
    static ZadaruvQuestionData Data => ZadaruvQuestionData.Inst;

    static QuestionGaming? Gaming => (SceneMgr.Inst.CurrentScene as QustionGamingView)?.Gaming;

    public static void Process(int result, int msgid, byte[]? bytes)
    {
        var id = (LDVSGameMessageID)msgid;
        if (result != 0)
        {
            Log.Error($"{id} respone result: {result}");
            // The battle has begun, and goes on without the user.
            if (id == LDVS_ENTER_ROOM_REQUEST && Gaming is null)
                ZadaruvQustionGameSvrCommand.EnterRoomRequest(Data.RoomID, Data.SvrID);
            return;
        }
        ProcessBattle(id, bytes);
        ProcessPlayers(id, bytes);
        ProcessCards(id, bytes);
    }

    static void ProcessBattle(LDVSGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case LDVS_ENTER_ROOM_REQUEST when DecodeProto<EnterRoomResponse>(bytes) is { result: 0 or null } room:
                (Data.EnterRoomResponse, Data.PlayerStatusList) = (room, room.player_status);
                LADInviteData.Inst.SetRule(room.game_rule);
                Begin(room.question_info, room.card);
                break;
            case LDVS_GAME_START_NOTIFY when DecodeProto<GameStartNotify>(bytes) is { } start:
                Data.PlayerStatusList.ForEach(player => player.answered_status.Clear());
                Begin(start.question_info, start.card);
                break;
            case LDVS_REPORT_ANSWER_RESULT_REQUEST when DecodeProto<ReportAnswerResultResponse>(bytes) is { result: 0 } reply:
                var outcome = (AnswerResultType)(reply.answer_result?.answer_result ?? 0);
                Data.AddQuestionInfo(reply.next_question, ignoreHideTime: outcome != AnswerResultType.E_ART_WRONG);
                Gaming?.Rest(outcome);
                break;
            case LDVS_ANSWER_TIMEOUT_NOTIFY when DecodeProto<AnswerTimeoutNotify>(bytes) is { } late && late.room_id == Data.RoomID:
                Data.AddQuestionInfo(late.next_question?.question is null ? Data.CurQuestion : late.next_question);
                Gaming?.Rest(AnswerResultType.E_ART_TIMEOUT);
                break;
            case LDVS_GAME_OVER_NOTIFY when DecodeProto<GameOverNotify>(bytes) is { } over && over.room_id == Data.RoomID:
                Data.Result = over;
                Gaming?.End(over.finish_player_desc ?? "");
                break;
            case LDVS_ROOM_CLOSE_NOTIFY when DecodeProto<RoomCloseNotify>(bytes)?.room_id == Data.RoomID:
                Msgs.Inst.Fire(eEventType.ZADARUV_QUESTION_GAMING_EXIT_ROOM);
                break;
        }
    }

    static void ProcessPlayers(LDVSGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case LDVS_PLAYER_ANSWER_NOTIFY when DecodeProto<PlayerAnswerNotify>(bytes)?.player_status is { } status:
                Data.UpdatePlayerStatus(status);
                break;
            case LDVS_PLAYER_STATE_CHANGE_NOTIFY when DecodeProto<PlayerChangeStateNotify>(bytes)?.player_status is { } status:
                Data.UpdatePlayerOnlineStatus(status);
                break;
            case LDVS_RANK_CHANGE_NOTIFY when DecodeProto<RankChangeNotify>(bytes) is { } ranking && ranking.room_id == Data.RoomID:
                Data.PlayerStatusList = ranking.player_status;
                break;
            case LDVS_AGREE_RESTART_NOTIFY when DecodeProto<AgreeRestartNotify>(bytes) is { } answer:
                Data.Result.player_status.Find(player => player.uid == answer.uid)?.status =
                    (int)(answer.is_agree == true ? PlayerStatusType.E_PST_Restart : PlayerStatusType.E_PST_AnswerOver);
                break;
            default:
                return;
        }
        Msgs.Inst.Fire(eEventType.ZADARUV_QUESTION_GAMING_UPDATE_PLAYER_RANK_LIST);
    }

    static void ProcessCards(LDVSGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case LDVS_FENG_HUANG_NIE_PAN when Done<FengHuangNiePanResponse>(bytes) is { } reply:
                Play(EnSkillType.EST_FengHuangNiePan, reply.room_key, reply.question_info);
                break;
            case LDVS_QI_SHEN_FU_TI when Done<QiShenFuTiResponse>(bytes) is { } reply:
                Play(EnSkillType.EST_QiShenFuTi, reply.room_key, Data.CurQuestion);
                break;
            case LDVS_YI_HUA_JIE_MU when Done<YiHuaJieMuResponse>(bytes) is { } reply:
                Play(EnSkillType.EST_YiHuaJieMu, reply.room_key, reply.question_info);
                break;
            case LDVS_DOU_ZHUAN_XING_YI when Done<DouZhuanXingYiResponse>(bytes) is { } reply:
                Play(EnSkillType.EST_DouZhuanXingYi, reply.room_key, reply.question_info);
                break;
            case LDVS_SKILL_STATUS_NOTIFY when DecodeProto<GameSkillStatusNotify>(bytes) is { } notice:
                SkillManagerData.Inst.SetSkillCurGameState(notice.card);
                Msgs.Inst.Fire(eEventType.ZADARUV_QUESTION_GAMING_INIT_SKILLBTNSTATE);
                break;
        }
    }

    /// <summary>Null for a refusal, after telling whoever has asked for it.</summary>
    static T? Done<T>(byte[]? bytes) where T : class, IReply
    {
        var reply = DecodeProto<T>(bytes);
        if (reply is not { Code: not 0 and var code })
            return reply;
        IShell.Inst.TellRefusal(code);
        return null;
    }

    static void Begin(QuestionInfo? question, List<RoomSkillCard> cards)
    {
        Data.AddQuestionInfo(question);
        SkillManagerData.Inst.SetSkillCurGameState(cards);
        if (Gaming is { } gaming)
            gaming.Init();
        else
            AppUIManager.Inst.CreatSceneUI(SceneType.QustionGamingScene);
    }

    static void Play(EnSkillType card, proto.game_ldvs.RoomKey? room, QuestionInfo? question)
    {
        if (room?.room_id != Data.RoomID)
            return;
        Data.AddQuestionInfo(question);
        Gaming?.PlayCard(card);
    }
}
