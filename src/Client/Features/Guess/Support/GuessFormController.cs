using support;

namespace Mochuan.Client.Features.Guess;

/// <summary>Support in fly-cutter games: keeps what the support manager says of each stage, and the fees of all stakes.</summary>
public sealed class GuessFormController : SessionSingleton<GuessFormController>
{
    const int ComputerClient = 32, MostSupportsShown = 4;

    /// <summary>A player is told of the end of support only this early in the game.</summary>
    const int LastMoveToTellOfEnd = 14;

    DelayedCall? replyOverdue;

    /// <summary>Null until the server has named them.</summary>
    public StakeFees? Fees { get; set; }

    static GuessData Data => GuessData.Inst;

    /// <summary>Asks for the fees unless they are known.</summary>
    public async void RequestFees()
    {
        if (Fees is not null)
            return;
        var answer = await LiveSupportCommand.MIT_FETCH_SUPPORT_CONFIG(this).Quietly();
        if (answer.Reply?.support_fee_cfg?.fees.Find(fee => fee.fee_type == (int)SupportFeeType.SupportFeeTypePC) is not { } table)
            return;
        Fees = new StakeFees(table.sections.Select(tier => (tier.threshold_money ?? 0, tier.fee_money ?? 0)));
        Msgs.Inst.Send(WEventType.ShowBetInfo);
    }

    public void SendBetResult(int stage, StoneColor side, StakeDraft stake)
    {
        var item = stake.Item is { } kind ? new BetItem { item_id = kind.Id, item_count = stake.ItemCount } : null;
        replyOverdue?.Stop();
        // The gateway's own time-out does not say which envelope went unanswered. Before it has stopped asking, the user might pay twice.
        replyOverdue = Delay(ChannelMgr.OutOfTimeInAll, () =>
        {
            SupportTexts.TellUnanswered();
            LiveSupportCommand.MIT_BET_INFO_REQUEST(stage);
        });
        LiveSupportCommand.MIT_BET_REQUEST(stage, Data.Player(side).id, stake.Coins, item);
    }

    /// <summary>The stake has been taken or refused.</summary>
    public void StopWaiting() => replyOverdue?.Stop();

    public void ReceiveSupportSuccess(BetResponse reply)
    {
        UserInfoData.Inst.UpdateSelfInfo();
        if (reply.result is { } code and not 0)
            NewAlert.ShowAlert(SupportTexts.GetQgwLiveSupportDicErrorCodeTip(code), AlertType.Ok);
        // A refusal may name the stake all the same, but then it brings no remaining supports.
        if (reply is not { player_stage_side_info.Count: > 0, cur_bet_user_info: { } stake } || Data.infos.ElementAtOrDefault(stake.stage ?? 0) is not { } info)
            return;
        foreach (var own in reply.player_stage_side_info)
            SideOf(info, own.bet_uid)?.RemainingNum = own.left_num ?? 0;
        info.Backed = Data.GetThisBetUidStoneColor(stake.bet_uid);
        Data.TellOf(info);
    }

    public void ReceiveBetInfo(BetInfoResponse reply)
    {
        if (StageOf(reply.stage_bet_side_info) is not { } info)
            return;
        info.IsKnown = true;
        info.Backed = Data.GetThisBetUidStoneColor(reply.player_stage_side_info.FindLast(own => own.bet_list.Count > 0)?.bet_uid);
        foreach (var own in reply.player_stage_side_info)
            SideOf(info, own.bet_uid)?.RemainingNum = Math.Min(own.left_num ?? 0, MostSupportsShown);
        TakeSides(info, reply.stage_bet_side_info, hasLists: true);
        if (reply.stage_support_state is { } state)
            UpdateGuessCountDown(info, state);
        Data.TellOf(info);
    }

    public void ReceiveBetNotify(BetNotify notice)
    {
        if (StageOf(notice.stage_bet_side_info) is not { } info)
            return;
        if (notice.cur_bet_user_info is { } stake && stake.uid == UserInfoData.Inst.Self.uid)
            info.Backed = Data.GetThisBetUidStoneColor(stake.bet_uid);
        TakeSides(info, notice.stage_bet_side_info, hasLists: notice.stage_bet_side_info.Exists(side => side.bet_user_list.Count > 0));
        Data.TellOf(info);
    }

    public void GuessCountDownNotify(StageSupportState state)
    {
        if (Data.infos.ElementAtOrDefault(state.stage ?? 0) is not { } info)
            return;
        if (state.stage_support_end == true && !info.IsClosed
            && SceneMgr.Inst.CurSceneName == SceneType.GamingScene && Data.NumOfHand <= LastMoveToTellOfEnd)
            Tips.Show(StrUtil.GetStr("支持已结束"));
        UpdateGuessCountDown(info, state);
        Data.TellOf(info);
    }

    static void UpdateGuessCountDown(RangeInfo info, StageSupportState state)
    {
        info.IsClosed = state.stage_support_end == true;
        if (state is { time_left_prompt: true, stage_support_time_left_s: > 0 and { } seconds } && Data.IsSevenGameMatch)
            Msgs.Inst.Fire(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, seconds);
    }

    static RangeInfo? StageOf(List<StageBetSideInfo> sides) =>
        sides is [{ stage_summary: { } first }, ..] ? Data.infos.ElementAtOrDefault(first.stage ?? 0) : null;

    static SupportSide? SideOf(RangeInfo info, long? player) =>
        Data.GetThisBetUidStoneColor(player) is not StoneColor.SC_NONE and var color ? info[color] : null;

    static void TakeSides(RangeInfo info, List<StageBetSideInfo> sides, bool hasLists)
    {
        foreach (var told in sides)
        {
            if (told.stage_summary is not { } summary || SideOf(info, summary.bet_uid) is not { } side)
                continue;
            (side.Money, side.People, side.Multiple) = (summary.bet_total_money ?? 0, summary.bet_total_count ?? 0, summary.bet_odds ?? 0);
            if (hasLists)
                side.Supporters = told.bet_user_list.ConvertAll(Supporter);
        }
    }

    static GuessSupporter Supporter(BetUserInfo user) => new(
        UserInfoHelp.GetReadableName(user.nickname ?? "", user.englishname ?? ""),
        user.bet_money ?? 0,
        IsOnComputer: user.client_type == ComputerClient,
        IsSelf: user.uid == UserInfoData.Inst.Self.uid);
}
