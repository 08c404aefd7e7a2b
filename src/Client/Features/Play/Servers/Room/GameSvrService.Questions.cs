using proto.error;
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>What one player asks and the other grants: take-back, counting, draw; and what is asked of the server's judges.</summary>
public sealed partial class GameSvrService
{
    /// <summary>What the user has last been asked by the opponent.</summary>
    readonly Held<FGUIWindowBaseView> question = new();

    bool ProcessQuestion(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            // Take-back
            case GoGameMessageID.GC_UNDO_SET_PIECE_REQ_REQUEST when Read<UndoSetPieceResponse>(bytes, answer => answer.room_key) is { } undo:
                Screen?.OnwithdrawBtnClickRsp(undo.result ?? -1, undo.timeout ?? 0);
                return true;
            case GoGameMessageID.GC_UNDO_SET_PIECE_REQ_NOTIFY when Read<UndoSetPieceConfirmNotify>(bytes, question => question.room_key) is { } undoAsked:
                Ask("对方请求悔棋是否同意", undoAsked.timeout, GameSvrCommand.UndoSetPieceAnswerRequest);
                return true;
            case GoGameMessageID.GC_UNDO_SET_PIECE_ANSWER_REQUEST when Read<UndoSetPieceAnswerResponse>(bytes, answer => answer.room_key) is { } undoAnswered:
                OnAnswered(undoAnswered.result);
                return true;
            case GoGameMessageID.GC_UNDO_SET_PIECE_ANSWER_NOTIFY when Read<UndoSetPieceAnswerRequest>(bytes, answer => answer.room_key) is { } undoAnswer:
                OnAnswer(undoAnswer.accept, "对方不同意悔棋！");
                return true;
            case GoGameMessageID.GC_UNDO_SET_PIECE_NOTIFY when Read<UndoSetPieceNotify>(bytes, undone => undone.room_key) is { } undone:
                OnTakenBack(undone);
                return true;
            case GoGameMessageID.GC_UNDO_ONE_OR_TWO:
                if (Read<UndoOneOrTwoResponse>(bytes) is { result: null or 0 } granted)
                {
                    TakeStamp(granted.check_syn);
                    Tips.CloseGamingTips();
                }
                else
                    Tips.Show(StrUtil.GetStr("悔棋失败"));
                return true;

            // Counting
            case GoGameMessageID.GC_CALCULATE_REQUEST when Read<CalculateResponse>(bytes, answer => answer.room_key) is { } count:
                OnCountAsked(count.result);
                return true;
            case GoGameMessageID.GC_CALCULATE_CONFIRM_NOTIFY when Read<CalculateConfirmNotify>(bytes, question => question.room_key) is { result: 0 } counting:
                OnCounting(counting);
                return true;
            case GoGameMessageID.GC_CALCULATE_ANSWER_REQUEST when Read<CalculateAnswerResponse>(bytes, answer => answer.room_key) is { } agreed:
                Tips.CloseGamingTips();
                if (agreed.result != 0)
                    ResumeClocks();
                Screen?.OnReqCounterClickRsp(agreed.result ?? -1);
                return true;
            case GoGameMessageID.GC_CALCULATE_ANSWER_NOTIFY when Read<CalculateAnswerNotify>(bytes, answer => answer.room_key) is { accept: not true } refusal:
                OnCountRefused(refusal.type);
                return true;
            case GoGameMessageID.GC_FORCE_CALCULATE_REQUEST when Read<ForceCalculateResponse>(bytes, answer => answer.room_key) is { } forced:
                OnForcedCount(forced.result);
                return true;
            case GoGameMessageID.GC_AI_JUDGE_REQUEST when Read<AiJudgeResponse>(bytes, answer => answer.room_key) is { } judged:
                GoOnAfter(judged.result);
                Screen?.OnAIJudgeRespone(judged.result ?? -1);
                return true;

            // Draw and resignation
            case GoGameMessageID.GC_DRAW_REQUEST when Read<DrawResponse>(bytes, answer => answer.room_key) is { } draw:
                Screen?.OndrawBtnClickRsp(draw.result ?? -1);
                return true;
            case GoGameMessageID.GC_DRAW_CONFIRM_NOTIFY when Read<DrawConfirmNotify>(bytes, question => question.room_key) is { } offer:
                OnDrawOffered(offer);
                return true;
            case GoGameMessageID.GC_DRAW_ANSWER_REQUEST:
                OnAnswered(Read<DrawAnswerResponse>(bytes)?.result);
                return true;
            case GoGameMessageID.GC_DRAW_ANSWER_NOTIFY when Read<DrawAnswerRequest>(bytes, answer => answer.room_key) is { } drawAnswer:
                OnAnswer(drawAnswer.accept, "对方不同意和棋！");
                return true;
            case GoGameMessageID.GC_GIVE_UP_REQUEST when Read<GiveUpResponse>(bytes, answer => answer.room_key) is { } resigned:
                OnResigned(resigned.result);
                return true;

            // The claim of a win
            case GoGameMessageID.GC_ADMIT_WIN_REQUEST when Read<AdmitWinResponse>(bytes, answer => answer.room_key) is { } claimed:
                Screen?.OnAdmitWinBtnClickRsp(claimed);
                return true;
            case GoGameMessageID.GC_ADMIT_WIN_CONFIRM_NOTIFY when Read<AdmitWinConfirmNotify>(bytes, claim => claim.room_key) is { } claim:
                OnWinClaimed(claim);
                return true;
            case GoGameMessageID.GC_ADMIT_WIN_ANSWER_REQUEST:
                OnAnswered(Read<AdmitWinAnswerResponse>(bytes)?.result);
                return true;
            case GoGameMessageID.GC_ADMIT_WIN_ANSWER_NOTIFY when Read<AdmitWinAnswerRequest>(bytes, answer => answer.room_key) is { } claimAnswer:
                Screen?.ClearAdmitWinWaiting();
                OnAnswer(claimAnswer.accept == true, "对方坚持死战，对局继续");
                return true;

            // Territory estimate
            case GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST:
                if (Read<JudgmentFormsResponse>(bytes, answer => answer.room_key) is { result: not (null or 0 or PlayErrors.JudgementUnderWay) } unjudged)
                    OnJudgementRefused(unjudged);
                return true;
            case GoGameMessageID.GC_JUDGMENT_FORMS_RESULT_NOTIFY when Read<JudgmentFormsResultNotify>(bytes, judgement => judgement.room_key) is { } judgement:
                Screen?.OnPosJudgeRespone(judgement);
                QivGameEndController.Inst?.OnPosJudgeRespone(judgement);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Shows the opponent's request. Without an answer the server lets the question lapse and the clocks run again.</summary>
    void Ask(string text, int? seconds, Action<bool> answer)
    {
        StopClocks();
        question.Value = UIDialog.Show(
            StrUtil.GetStr(text), UIDialog.UIDialogType.YESNO, click => answer(click == UIDialog.ClickType.OK), seconds ?? -1, AlertPosition.Bottom);
    }

    /// <summary>After a refusal the room asks again, if the opponent still waits for the answer.</summary>
    void OnAnswered(int? result)
    {
        ResumeClocks();
        if (result is not (null or 0))
            OnRefused(result.Value);
    }

    void OnResigned(int? result)
    {
        Screen?.StopResigning();
        if (result == (int)ErrorCode.NEC_GAME_IS_IN_PAUSE)
            UIDialog.Show(StrUtil.GetStr("棋局暂停中"), UIDialog.UIDialogType.OK);
        else if (result is not (null or 0))
            OnRefused(result.Value);
    }

    /// <summary>Both players are told of an offer, and of a claim.</summary>
    void OnDrawOffered(DrawConfirmNotify offer)
    {
        if (offer.requester_uid != UserInfoData.Inst.Self.uid)
            Ask("对方请求和棋，是否同意？", offer.timeout, GameSvrCommand.AnswerDrawRequset);
    }

    void OnWinClaimed(AdmitWinConfirmNotify claim)
    {
        if (claim.requester_uid is not (> 0 and long claimer) || claimer != PlayerMgr.Inst.OpponentUserInfo?.uid)
            return;
        StopClocks();
        CloseQuestion();
        var seconds = claim.timeout > 0 ? claim.timeout.Value : GameTimes.Question;
        var isFriendly = RoomManage.PlayRoomInst.gameInfo.rule.gameType == GameType.GT_FRIENDLY;
        var view = question.Value = new AiCoachWinReceiveView(claimer, seconds, isFriendly);
        AppUIManager.Inst.OpenFGUIByWindow(view);
    }

    /// <summary>The opponent has played on, or the server has let the question lapse.</summary>
    void CloseQuestion() => question.Value?.Expire();

    static void OnJudgementRefused(JudgmentFormsResponse refusal)
    {
        Screen?.HideTrendView();
        if (refusal.result != (int)ErrorCode.NEC_GAME_SVR_POS_JUDGE_FREE_COUNT_EXCEED)
        {
            Tips.Show(refusal.result == (int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH
                ? StrUtil.GetStr("墨币不足")
                : StrUtil.GetStr("形势判断错误： {0}", refusal.result ?? -1));
            return;
        }
        Screen?.AskToPay(refusal);
    }

    /// <summary>The opponent has answered; an accepted request is followed by its own notice.</summary>
    static void OnAnswer(bool? accepts, string refusal)
    {
        Tips.CloseGamingTips();
        if (accepts != false)
            return;
        Tips.Show(StrUtil.GetStr(refusal));
        ResumeClocks();
    }

    void OnTakenBack(UndoSetPieceNotify undone)
    {
        TakeStamp(undone.check_syn);
        SynGameTime(undone.countdown);
        Data.Passer = Rules.Model.StoneColor.SC_NONE;
        RoomManage.PlayRoomInst.OnRetractConfirm(undone.step ?? 2);
        ResumeClocks();
        Screen?.HideTrendView();
        Screen?.OnRefreshBoard();
    }

    static void OnCountAsked(int? result)
    {
        if (result == 0)
        {
            QivGameController.AwaitAnswer("等待对方确认", GameTimes.Question);
            return;
        }
        if (result == (int)ErrorCode.NEC_HAS_FLY_CUTTER_NOT_TRIGGER)
            Tips.Show(StrUtil.GetStr("还有飞刀未使用"));
        else
            Screen?.OnReqCounterClickRsp(result ?? -1);
    }

    void OnCounting(CalculateConfirmNotify counting)
    {
        Tips.CloseGamingTips();
        if (counting.type == CalculateProcessType.CPT_RESULT)
            Screen?.OnCountPointShow(counting);
        else
            Ask(
                RoomManage.PlayRoomInst.gameInfo.rule.IsChinaRule ? "对方请求数子是否同意" : "对方请求点目是否同意",
                counting.timeout,
                accepts => GameSvrCommand.CalculateAnswerRequest(accepts, CalculateProcessType.CPT_START));
    }

    static void OnCountRefused(CalculateProcessType? stage)
    {
        ResumeClocks();
        if (stage == CalculateProcessType.CPT_RESULT)
            Screen?.OnCountResultNotify();
        else
            QivGameController.OnCountRespone();
    }

    void OnForcedCount(int? result)
    {
        Tips.Show(result switch
        {
            0 => StrUtil.GetStr("强制数子成功，对局结束！"),
            (int)ErrorCode.NEC_HAS_FLY_CUTTER_NOT_TRIGGER => StrUtil.GetStr("还有飞刀未使用"),
            PlayErrors.NotPlayedOut or PlayErrors.LifeUnclear => StrUtil.GetStr("对局未结束，请续下"),
            PlayErrors.NoJudgesLeft => StrUtil.GetStr("使用次数超过限制"),
            (int)ErrorCode.NEC_AI_JUDGING_RESULT => StrUtil.GetStr(QivGameController.StillAsked),
            _ => StrUtil.GetStr("强制数子失败。错误：{0}", result ?? -1),
        });
        Screen?.CountRefusedJudgement(result ?? -1);
        if (result != 0)
            GoOnAfter(result);
    }

    /// <summary>The judge is done, or has not begun because another question is open: of that the room tells again.</summary>
    void GoOnAfter(int? result)
    {
        ResumeClocks();
        if (result == (int)ErrorCode.NEC_AI_JUDGING_RESULT)
            SloveSeqIsWrong();
    }
}
