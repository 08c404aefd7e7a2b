using Mochuan.Client.Features.AiCoach;
using proto.ai_svr;
using ErrorCode = proto.error.ErrorCode;

namespace Mochuan.Client.Features.Play;

/// <summary>Takes the answers of the service's AI opponents.</summary>
public sealed class AiChessService : SessionSingleton<AiChessService>
{
    /// <summary>A request that was dropped with its connection gets no answer at all, not even a time-out.</summary>
    const double SecondsForAnAnswer = 6;

    double answerDue;

    /// <summary>A game has been asked for, and its screen may still come.</summary>
    public bool IsBeginning
    {
        get => World.Current.Time < answerDue;
        internal set => answerDue = value ? World.Current.Time + SecondsForAnAnswer : 0;
    }

    public void Process(int result, int msgID, byte[]? bytes)
    {
        switch ((ClientMessageID)msgID)
        {
            case ClientMessageID.GET_AGAINST_AI_PRIVILEGE_INFO when Read<GetAgainstAiPrivilegeInfoResponse>() is { } privileges:
                Msgs.Inst.Fire(eEventType.AICHESS_AGAINST_AI_PRIVILEGE_INFO, privileges);
                break;
            case ClientMessageID.GET_AGAINST_AI_COUNT when Read<GetAgainstAICountResponse>() is { result: 0 } left:
                Msgs.Inst.Fire(eEventType.AICHESS_GRADE_SUPLUS_NUM, left.count ?? 0, left.member_level ?? 0);
                break;
            case ClientMessageID.PLAY_AGAINST_AI_BY_GRADE:
                OnPlay(Read<PlayAgainstAiByGradeResponse>());
                break;
        }

        T? Read<T>() where T : class, ProtoBuf.IExtensible => result == 0 ? NetMessage.DecodeProto<T>(bytes) : null;
    }

    /// <param name="answer">Null when the service does not answer.</param>
    void OnPlay(PlayAgainstAiByGradeResponse? answer)
    {
        IsBeginning = answer?.result == 0;
        if (answer is null)
            return;
        switch (answer.result)
        {
            case 0 when answer.room_key is { svr_type: { } type, svr_id: { } server, room_id: { } room, create_time: { } created }:
                GameSvrMgr.Inst.SetGameInfo(RoomKeys.Of(type, server, room, created));
                GameSvrCommand.ReqReady();
                break;
            case PlayErrors.NoAiGamesLeftToday:
                OfferMembership();
                break;
            case (int)ErrorCode.NEC_PLAYER_ALREADY_IN_GAME:
                Tips.Show(StrUtil.GetStr("玩家已经在游戏中"));
                break;
            default:
                Tips.Show(StrUtil.GetStr("操作异常，错误码：{0}", answer.result));
                break;
        }
    }

    /// <summary>Leads to the membership that lifts the limit on games.</summary>
    public static void OpenMembership(bool ofCoach)
    {
        if (ofCoach)
            Entrances.Open.CoachMembership();
        else
            Shop.ShopHelp.OpenVip(VipTier.Platinum.Tab, Shop.VipOpenFrom.SelectAi);
    }

    static void OfferMembership() => NewAlert.Confirm(
        StrUtil.GetStr(AiGameMode.IsHelped ? "今日陪练次数已用完，开通AI私教享无限次对弈" : "今日陪练次数已用完，开通VIP享无限次对弈"),
        () => OpenMembership(AiGameMode.IsHelped),
        OkBtnText: StrUtil.GetStr("去开通"),
        CancelBtnText: StrUtil.GetStr("我知道了"));
}
