using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>The territory estimate: asked for during the game, and shown when it is counted.</summary>
public sealed partial class QivGameController
{
    /// <summary>A judgement is shown or on its way.</summary>
    bool _IsTrend;

    /// <summary>The position that was sent to be judged.</summary>
    string boardDataReq = "";

    /// <summary>The server names the price of further judgements once in a game, and takes it from then on. Null when the user has agreed to it.</summary>
    JudgmentFormsResponse? priceToPay;

    /// <summary>Judges the position, or takes the judgement away again.</summary>
    public void OnClickTrend()
    {
        if (_IsTrend)
        {
            HideTrendView();
            view.Analysis.PointOnce();
            return;
        }
        if (IsChiZiMode)
        {
            Tip("吃子场无法使用形势判断功能");
            return;
        }
        if (priceToPay is { } price && !tryMode.isTry)
        {
            AskToPay(price);
            return;
        }
        _IsTrend = true;
        view.SetGameMenuBtnSelect(GameMenuButton.PosjudgementBtn, true);
        if (tryMode.isTry)
            ShowTrend();
        else
            PosJudgeBtnClick();
    }

    public void AskToPay(JudgmentFormsResponse price)
    {
        priceToPay = price;
        UIDialog.Show(
            StrUtil.GetStr("本局您使用形势判断已超{0}次，消耗{1}墨币/次。\n本局不再提示", price.max_free_count ?? 0, Math.Abs(price.cost_money ?? 0)),
            UIDialog.UIDialogType.OKCANCEL,
            click =>
            {
                if (click != UIDialog.ClickType.OK)
                    return;
                priceToPay = null;
                OnClickTrend();
            })?.DefaultToCancel();
    }

    public void OnPosJudgeRespone(JudgmentFormsResultNotify notify)
    {
        if (!_IsTrend || tryMode.isTry)
            return;
        if (notify is not { result: null or 0, judge: { } judge } || Territory.ReadEstimate(judge) is not { } points)
        {
            HideTrendView();
            UIDialog.Show(StrUtil.GetStr("形势判断失败：{0}", notify.result ?? -1), UIDialog.UIDialogType.OK);
            return;
        }
        var owners = Territory.XorTrendStr(boardDataReq, judge.judge_status ?? "");
        OnPosJudgementRsp(new(0, points.Komi, points.Black, points.White, points.BlackCaptures, points.WhiteCaptures, owners)
        {
            CountsArea = Rule.IsChinaRule,
            ShuZi = notify.black_shuzi?.ToString(CultureInfo.InvariantCulture) ?? "",
            BoardSize = Rule.boardSize,
        });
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

    void PosJudgeBtnClick() => boardDataReq = GameSvrCommand.PosJudgeRequst(GetChessData.board, Rule);

    /// <summary>A try board is judged over the web, which leaves the game's own judgements unspent.</summary>
    async void ShowTrend()
    {
        var position = GetChessData.board.GetPieces();
        var chessId = GameSvrMgr.Inst.Chess_id.ToString(CultureInfo.InvariantCulture);
        var judgement = await PosJudgement.TrendRequest(GetChessData.board, Rule, chessId).For(this);
        if (!_IsTrend || !tryMode.isTry || position != GetChessData.board.GetPieces())
            return;
        if (judgement.Failure is { } failure)
        {
            HideTrendView();
            Tips.Show(failure);
        }
        else
            OnPosJudgementRsp(judgement);
    }

    void OnPosJudgementRsp(PosJudgement.PosJudegeRespone judgement)
    {
        view.ShowTrendPoints(judgement.JudgeResultString, GetChessData.board.size);
        view.SetPosjudementStr(judgement.Form(NameOf(PlayerMgr.Inst.WhiteUserInfo), NameOf(PlayerMgr.Inst.BlackUserInfo)));

        string NameOf(GameUserInfo? player) => RoomProfiles.IsHidden(player?.uid ?? 0) ? StrUtil.GetStr("对手") : PlayerBlock.Of(player).Name;
    }
}
