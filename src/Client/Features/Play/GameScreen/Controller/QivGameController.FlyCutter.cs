using Mochuan.Client.Features.FlyCutter;
using proto.game;
using proto.system_notice;

namespace Mochuan.Client.Features.Play;

/// <summary>Fly-cutter games: the multiple of the stake, the knives, and the pauses.</summary>
public sealed partial class QivGameController
{
    /// <summary>When the choice is still open so long after its time, its end has been missed.</summary>
    const int SecondsOverdue = 3;

    DelayedCall? choiceClock;
    double boardLockEnds;

    public static bool IsFlyCutter => Rule.additionRuleType == AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    static bool IsGameMulti => Data.gameState == Rules.Model.RoomGameStatus.RGS_MULTI;

    KnifeNotices Knives => view.FlyCutter.Notices;

    bool IsBoardLocked => World.Time < boardLockEnds || Knives.IsPaused;

    /// <summary>The choice opens, or comes back as the server knows it.</summary>
    public void CapitalMultiStartNotify()
    {
        choiceClock?.Stop();
        ShowFlyCutter();
        if (!IsGameMulti)
            return;
        // Without a time the notice of the choice is still to come, or lost.
        var left = Math.Max(0, (int)Data.multi_left_time_s);
        view.FlyCutter.SetFlyDoubleTime(left);
        choiceClock = Repeat(1, 1, () =>
        {
            view.FlyCutter.SetFlyDoubleTime(Math.Max(0, --left));
            if (IsGameMulti && left < 0 && left % SecondsOverdue == 0)
                GameSvrService.Inst.SloveSeqIsWrong();
        });
    }

    /// <summary>The server has answered the user's choice.</summary>
    public void CapitalMultiRequest()
    {
        ShowFlyCutter();
        view.FlyCutter.PlayFlyDoubleTrans();
    }

    public void ShowFlyCutter()
    {
        view.FlyCutter.ShowFlyCutterScoreBoard(IsFlyCutter);
        foreach (var color in (StoneColor[])[StoneColor.SC_BLACK, StoneColor.SC_WHITE])
        {
            var player = PlayerMgr.Inst.Of(color);
            view.FlyCutter.SetKnives(SideOf(color), player?.fly_cutter_left_num ?? 0, (FlyCutterStatus)(player?.fly_cutter_status ?? 0));
            view.FlyCutter.SetUserFlyDouble(SideOf(color), MultipleOf(color));
        }
        view.FlyCutter.ShowFlyDouble(IsGameMulti ? Data.multi_info : [], Room.gameInfo.fieldCfg?.capital_money ?? 0, isWaiting: MultipleOf(GetSelfColor) > 0);
    }

    public void OnUseFlyCutterPromptNotify(UseFlyCutterPromptNotify knife) =>
        Knives.ShowKnife(knife, isBlack: knife.uid == Room.gameInfo.blackPlayer.id, Setting.m_bSoundPlayer);

    /// <param name="uid">Who sets another stone; null when a stone has been played.</param>
    public void OnShowFlyCutSetPieceAgain(long? uid = null)
    {
        if (uid != UserInfoData.Inst.Self.uid)
            Knives.HideTips();
    }

    public void FlyCutterAdvanceAlert(FlyCutterAdvanceAlertNotify alert)
    {
        if (alert.uid == UserInfoData.Inst.Self.uid)
            Knives.SetAdvanceFlyCutTip(StrUtil.GetStr(alert.set_piece_num == 2 ? "下回合我方出飞刀" : "下回合我方出镰刀"));
    }

    /// <summary>No stone is played while a knife is thrown.</summary>
    public void OnDelayPutStone(double seconds) => boardLockEnds = World.Time + seconds;

    /// <param name="seconds">0 ends the pause.</param>
    public void OnShowFlyCutSetPiecePause(long seconds) =>
        Knives.CountDownPause(IsFlyCutter ? seconds : 0, left => StrUtil.GetStr("{0}秒后进入飞刀区间", left));

    public void OnShowFlyCutAIJudingPause(GameJudgingStateNotify state)
    {
        if (IsFlyCutter)
            Knives.ShowJudging(state, showsWait: Room.gameInfo.fieldCfg?.field_id != FlyCutterFieldIds.BestOfSeven);
    }

    void OnShowFlyCutCountDownPause(long seconds) =>
        Knives.CountDownSupport(IsFlyCutter ? seconds : 0, left => StrUtil.GetStr("支持即将结束{0}", StrUtil.GetStr("{0}s", left)));

    static int MultipleOf(StoneColor color) => color == StoneColor.SC_BLACK ? Data.multi_black_times : Data.multi_white_times;

    void ListenToFlyCutter()
    {
        view.FlyCutter.Chosen += GameSvrCommand.CapitalMultiRequest;
        this.Listen(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, data => OnShowFlyCutCountDownPause((long)data[0]));
        this.Listen(eEventType.FLY_CUTTER_ROOM_SCORE_NOTIFY, data => OnShowFlyCutterScoreChanged((FlyCutterRoomScoreNotify)data[0]));
    }

    static void OnShowFlyCutterScoreChanged(FlyCutterRoomScoreNotify notice)
    {
        if (notice.score >= 1 && notice.room_key?.create_time == GameSvrMgr.Inst.GetRoomKey().create_time)
            SetChatData(StrUtil.GetStr("{0}获得刀神积分{1}分，在刀神排行榜可查看当前名次", PlayerBlock.Of(PlayerMgr.Inst.Of(notice.winner_uid)).Name, notice.score));
    }
}
