/*
 * Runs the territory estimate as a switch: a click sends the position shown to the server, and the
 * answer comes back later through OnPosJudgeRespone, which paints the points and fills the form.
 * _IsTrend joins the two halves, as it is set before the request and decides whether an answer is
 * still wanted. HideTrendView undoes it all, and is also called whenever the user steps through
 * the moves or tries one.
 */
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>The territory estimate: asked for during the game, and shown when it is counted.</summary>
public sealed partial class QivGameController
{
    /// <summary>A judgement is shown or on its way.</summary>
    bool _IsTrend;

    /// <summary>The position that was sent to be judged.</summary>
    string boardDataReq = "";

    /// <summary>Judges the position, or takes the judgement away again.</summary>
    public void OnClickTrend()
    {
        if (_IsTrend)
        {
            HideTrendView();
            return;
        }
        if (IsChiZiMode)
        {
            Tip("吃子场无法使用形势判断功能");
            return;
        }
        _IsTrend = true;
        view.SetGameMenuBtnSelect(GameMenuButton.PosjudgementBtn, true);
        // Kept until the answer comes, since the marks are worked out from the position sent
        // together with the judge's status.
        boardDataReq = GameSvrCommand.Inst.PosJudgeRequst(GetChessData.board, Rule);
    }

    public void OnPosJudgeRespone(JudgmentFormsResultNotify notify)
    {
        // The user took the judgement away while it was on its way, so the answer is dropped.
        if (!_IsTrend)
            return;
        if (notify is not { result: 0, judge: { } judge } || Territory.ReadEstimate(judge) is not { } points)
        {
            HideTrendView();
            UIDialog.Show(StrUtil.GetStr("形势判断失败：{0}", notify.result ?? -1), UIDialog.UIDialogType.OK);
            return;
        }
        var (lead, komi) = (points.Lead, points.Komi);
        view.ShowTrendPoints(Territory.Marks(boardDataReq, judge.judge_status ?? ""), GetChessData.board.size);
        // The signs choose the words and the numbers are shown without them: a lead of -3 reads
        // "白领先3目", a komi of 7 "黑贴7目".
        view.SetPosjudementStr(new JudgementForm(
            Lead: StrUtil.GetStr(lead > 0 ? "黑领先{0}目" : "白领先{0}目", Math.Abs(lead)),
            Note: StrUtil.GetStr("{0}贴{1}目", StrUtil.GetStr(komi < 0 ? "白" : "黑"), Math.Abs(komi)),
            WhiteName: NameOf(PlayerMgr.Inst.WhiteUserInfo),
            WhitePoints: StrUtil.GetStr("白 {0} 目", points.White),
            WhiteCaptures: StrUtil.GetStr("提 {0} 子", points.WhiteCaptures),
            BlackName: NameOf(PlayerMgr.Inst.BlackUserInfo),
            BlackPoints: StrUtil.GetStr("黑 {0} 目", points.Black),
            BlackCaptures: StrUtil.GetStr("提 {0} 子", points.BlackCaptures)));

        // A hidden player's name must not leak through the form.
        string NameOf(GameUserInfo? player) => IsHidden(player?.uid ?? 0) ? StrUtil.GetStr("对手") : PlayerBlock.Of(player).Name;
    }

    public void HideTrendView()
    {
        if (!_IsTrend)
            return;
        _IsTrend = false;
        view.SetGameMenuBtnSelect(GameMenuButton.PosjudgementBtn, false);
        view.HideAllTrendPoints();
        view.HidePosJudegementStr();
    }
}
