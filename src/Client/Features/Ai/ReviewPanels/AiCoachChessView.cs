using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Ai;

/// <summary>The coach's share of the replay page: its report on the record, or the way to one.</summary>
public sealed class AiCoachChessView(RecordReview review, Template offers) : Component
{
    const int CoachRecord = 11, AgainstTheAi = 12;

    /// <summary>Null until it has been opened.</summary>
    public GetAICoachReportResponse? Report { get; private set; }

    /// <summary>The reminder to renew the membership, as markup; empty for none.</summary>
    public string RenewalTip { get; private set; } = "";

    public bool HasReport => IsCoachType(review.ChessReplayType);

    /// <summary>A report can be had, or is on its way.</summary>
    public bool IsLocked => Report is null && (HasReport || CanConvert);

    static string ReadLater => StrUtil.GetStr("分析超时，请重新打开棋谱查看");

    /// <summary>The coach analyses only the user's own games.</summary>
    bool CanConvert => !HasReport && AppData.Inst.Record.Players is var players && UserInfoData.Inst.Self.uid is var uid
        && (players.blackUid == uid || players.whiteUid == uid);

    public static bool IsCoachType(int replayType) => replayType is CoachRecord or AgainstTheAi;

    public void OnClickOpenAiCoach() => AiCoachController.Inst.ForMembers(this, Convert, () => AiCoachVipView.ShowFor(() =>
    {
        AiCoachVipView.CloseAll();
        Convert();
    }));

    public void OpenReport() => OpenReport(maybeUnderWay: true);

    /// <param name="maybeUnderWay">The coach may need more time than for an answer. The user waits for that once.</param>
    async void OpenReport(bool maybeUnderWay)
    {
        var wait = AiPrompts.ShowWait(this);
        // Whoever leaves the wait has given the report up.
        var answer = await AiCoachService.GetAICoachReportRequest(wait, review.Id).Quietly();
        wait.Close();
        if (answer.Reply is { } reply && review.IsAbout(reply.chess_id))
            Apply(reply);
        else if (answer.Code != (int)pos_judge_svr.POS_ERR_CODE.NEC_KATAGO_QUERY_TIMEOUT)
            IShell.Inst.TellFailure(answer.Refusal is null ? null : StrUtil.GetStr("获取数据失败:{0}", answer.Code));
        else if (maybeUnderWay)
            AiCoachConversion.Start(this, review.Id, ReadLater, () => OpenReport(maybeUnderWay: false), isUnderWay: true);
        else
            Tips.Show(ReadLater);
    }

    /// <summary>True, after telling so, for a move of the AI in a game against it.</summary>
    public bool TryBlockNonSelfAiCoachOrlenRecommend(int hand)
    {
        var isBlocked = review.ChessReplayType == AgainstTheAi && Report is not null
            && (review.Record.setPiece.mainBranch[hand - 1]?.side ?? review.Record.board.currStone) == StoneColor.SC_BLACK != AiCoachQiLiView.IsMyBlack(Report.qili);
        if (isBlocked)
            Tips.Show(StrUtil.GetStr("人机对弈只能推荐己方"));
        return isBlocked;
    }

    /// <summary>The answer in the form of the usual review's. The points that are left show even when the page has been left.</summary>
    public async Task<Answer<pos_judge_svr.NewOrlenRecommandResponse>> Recommend(int hand)
    {
        var answer = await AiCoachService.GetAICoachRecommendRequest(UserSession.Current, review.Id, hand, review.Card.RecType).Quietly();
        if ((answer.Reply ?? answer.Refusal) is not { } reply)
            return default;
        OrlenData.Inst.SetScore(reply.score_count);
        return new(new()
        {
            result_str = reply.result_str,
            qipu_id = reply.chess_id ?? review.Id,
            hand = reply.hand,
            recommendt = reply.recmmand,
            rec_lefttimes = reply.replay_remaining_times,
            rec_usetimes = reply.replay_used_times,
        }, answer.Code ?? 0);
    }

    protected override void OnCreated()
    {
        offers.SetGObjectVisble("OpenAiCoach", CanConvert);
        offers.OnClick("OpenAiCoach", OnClickOpenAiCoach);
        WhenDestroyed(() => offers.SetGObjectVisble("OpenAiCoach", false));
        AiCoachController.WhenBought(this, () =>
        {
            if (RenewalTip.Length > 0)
                ApplyDailyRenewalAiCoachTip(force: true);
        });
        if (!HasReport)
            return;
        OpenReport();
        ApplyDailyRenewalAiCoachTip(force: false);
    }

    void Convert() => AiCoachConversion.Start(this, review.Id, ReadLater, () =>
    {
        offers.SetGObjectVisble("OpenAiCoach", false);
        review.SetReplayType(CoachRecord);
        review.AskForReplayType();
        OpenReport(maybeUnderWay: false);
    });

    void Apply(GetAICoachReportResponse report)
    {
        Report = report;
        var (curve, moves) = (CoachReport.BuildAiCoachWinrateCurveSequence(report.winrate_list), review.Record.setPiece.mainBranch);
        var model = review.OrlenWinrateModel.SetCurves(
            curve.ConvertAll(after => OrlenCurves.WinratePoint(Percent.OfFraction(after.winrate ?? 0), after.hand!.Value, after.hand.Value - 1)),
            [.. curve.Where(after => after.score is not null).Select(after => OrlenCurves.KomiPoint(after.score!.Value, after.hand!.Value))]);
        // They correct the curve, which then tells what the key moves cost.
        foreach (var bought in report.recommend_list.Where(bought => bought.hand >= 1))
            review.ApplySingleReplayRecommendHand(bought.hand!.Value, KatagoData.From(bought.orlen_result, review.Record.board.size));
        model.SetKeyMoves(report.key_point_list.Select(point => point.hand ?? 0).Where(hand => hand >= 1 && hand <= moves.size), moves.GetCurrStone);
        model.PerformLevelData = new()
        {
            itemlist = report.fahui_list.ConvertAll(CoachReport.PerformLevel),
            isHideAverage = true,
            onlyShowSelf = report.only_show_self == true,
            selfIsBlack = AiCoachQiLiView.IsMyBlack(report.qili),
        };
        OrlenData.Inst.SetRecommendCount(report.rec_usetimes, report.rec_lefttimes);
        review.Switch(ReviewMode.Normal);
    }

    /// <param name="force">Also when the user has been reminded today.</param>
    async void ApplyDailyRenewalAiCoachTip(bool force)
    {
        var (key, today) = ($"AiCoachChessRenewalTipDate_{UserInfoData.Inst.Self.uid}", World.Today.ToString("O"));
        if (await AiCoachController.SendGetAiCoachVipInfoRequest(this).Quietly() is not { Reply: { } membership })
            return;
        var tip = CoachText.RenewalTip(membership, UtilityTools.GetUtcTimeStamp());
        if (!force && (tip.Length == 0 || World.Preferences.GetText(key) == today))
            return;
        World.Preferences.SetText(key, today);
        RenewalTip = tip;
        review.Refresh();
    }
}
