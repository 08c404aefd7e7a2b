using proto.game_ldvs;
using proto.game_skill;
using static proto.game_ldvs.LDVSGameMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>Requests to the battle room. The replies go to <see cref="ZadaruvQuestionGameSvrService"/>.</summary>
public static partial class ZadaruvQustionGameSvrCommand
{
    /// <summary>150 frames.</summary>
    public const double SecondsBetweenHeartBeats = 3.75;

    public const int RoomClosed = (int)ConstCfg.ErrorCode.NEC_LDVS_NO_SUCH_ROOM;

    static ZadaruvQuestionData Data => ZadaruvQuestionData.Inst;

    public static void EnterRoomRequest(int roomId, int svrID)
    {
        (Data.RoomID, Data.SvrID) = (roomId, svrID);
        Send(LDVS_ENTER_ROOM_REQUEST, new EnterRoomRequest { room_id = roomId });
    }

    public static void ExitRoomRequest() => Send(LDVS_EXIT_ROOM_REQUEST, new ExitRoomRequest { room_id = Data.RoomID });

    public static void HeartBeatRequest() => Send(LDVS_HEART_BEAT_REQUEST, new HeartBeatRequest());

    public static void ReportAnswerResultRequest(AnswerResultType outcome) => Send(LDVS_REPORT_ANSWER_RESULT_REQUEST, new ReportAnswerResultRequest
    {
        room_id = Data.RoomID,
        answer_result = new() { idx = Data.CurIndex, eid = 0, answer_result = (int)outcome },
    });

    public static Question<AgreeRestartResponse> ReportAgreeRestartRequest(Component owner, bool agrees) =>
        ChannelMgr.Inst.Ask<AgreeRestartRequest, AgreeRestartResponse>(
            owner, (int)LDVS_AGREE_RESTART_REQUEST, new() { room_id = Data.RoomID, is_agree = agrees }, ServerType.SVR_TYPE_GAME_LDVS, Data.SvrID)
            .Saying(reply => reply.result == RoomClosed ? StrUtil.GetStr("当前房间已关闭") : null);

    public static void UseSkillRequest(EnSkillType card)
    {
        var (key, problem) = (Data.EnterRoomResponse.room_key, new CheckExer { exercise_idx = Data.CurIndex });
        switch (card)
        {
            case EnSkillType.EST_FengHuangNiePan:
                Send(LDVS_FENG_HUANG_NIE_PAN, new FengHuangNiePanRequest { room_key = key, exercise_idx = problem });
                break;
            case EnSkillType.EST_QiShenFuTi:
                Send(LDVS_QI_SHEN_FU_TI, new QiShenFuTiRequest { room_key = key, exercise_idx = problem });
                break;
            case EnSkillType.EST_YiHuaJieMu:
                Send(LDVS_YI_HUA_JIE_MU, new YiHuaJieMuRequest { room_key = key, exercise_idx = problem });
                break;
            case EnSkillType.EST_DouZhuanXingYi:
                Send(LDVS_DOU_ZHUAN_XING_YI, new DouZhuanXingYiRequest { room_key = key, exercise_idx = problem });
                break;
        }
    }

    static void Send<T>(LDVSGameMessageID id, T request, int outOfTime = ChannelMgr.OutOfTime) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)id, request, ServerType.SVR_TYPE_GAME_LDVS, Data.SvrID, outOfTime);
}
