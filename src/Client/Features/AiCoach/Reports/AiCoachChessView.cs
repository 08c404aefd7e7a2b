/*
 * Brings the coach's report into the replay page's review. On creation, a record that already has
 * a coach type loads its report at once; for another game the user played, a button leads through
 * the membership check to Convert, which changes the record's type and then loads the report the
 * same way. OpenReport checks the answer, and Apply passes it to the shared review as curves, key
 * moves, performance levels and recommended moves. Report stays null until Apply runs, and
 * IsLocked and the block on recommendations depend on it.
 */
using Avalonia.Controls;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Play;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The coach's share of the replay page: its report on the record, or the way to one.</summary>
public sealed class AiCoachChessView(RecordReview review, Template offers) : Component
{
    const int CoachRecord = 11, AgainstTheAi = 12;
    const int RenewalTipRemainDaysThreshold = 7;

    /// <summary>
    /// Set when a click on the button finds no membership, so that a purchase made for another
    /// reason does not convert this record.
    /// </summary>
    bool isBuyingToConvert;

    /// <summary>Null until it has been opened.</summary>
    public GetAICoachReportResponse? Report { get; private set; }

    public bool HasReport => IsCoachType(review.ChessReplayType);

    /// <summary>A report can be had, or is on its way.</summary>
    public bool IsLocked => Report is null && (HasReport || CanConvert);

    /// <summary>The coach analyses only the user's own games.</summary>
    bool CanConvert => !HasReport && AppData.Inst.pcChessbookPlayerInfo is var players && UserInfoData.Inst.Self.uid is var uid
        && (players.blackUid == uid || players.whiteUid == uid);

    public static bool IsCoachType(int replayType) => replayType is CoachRecord or AgainstTheAi;

    public async void OnClickOpenAiCoach()
    {
        isBuyingToConvert = !await AiCoachController.Inst.IsAiCoachVip().For(this);
        if (isBuyingToConvert)
            AiCoachController.ShowMembership();
        else
            Convert();
    }

    public async void OpenReport()
    {
        var wait = AiPrompts.ShowWait(this);
        // An answer about another record counts as none. A missing result code counts as a failure
        // and is shown as -1.
        var reply = await AiCoachService.GetAICoachReportRequest(this, review.Id);
        wait.Close();
        if (reply is null || !review.IsAbout(reply.chess_id))
            AiPrompts.TellNoAnswer();
        else if (reply.result != 0)
            NewAlert.ShowAlert(StrUtil.GetStr("获取数据失败:{0}", reply.result ?? -1), AlertType.Ok);
        else
            Apply(reply);
    }

    /// <summary>True, after telling so, for a move of the AI in a game against it.</summary>
    public bool TryBlockNonSelfAiCoachOrlenRecommend(int hand)
    {
        // Moves count from 1, so move 1 is at index 0. If the user is White, IsMyBlack gives false
        // and a black move gives true; the two differ, so the move is blocked.
        var isBlocked = review.ChessReplayType == AgainstTheAi && Report is not null
            && review.Record.setPiece.mainBranch[hand - 1] is { } move && (move.side == StoneColor.SC_BLACK) != AiCoachQiLiView.IsMyBlack(Report.qili);
        if (isBlocked)
            Tips.Show(StrUtil.GetStr("人机对弈只能推荐己方"));
        return isBlocked;
    }

    /// <summary>The answer in the form of the usual review's.</summary>
    public async Task<pos_judge_svr.NewOrlenRecommandResponse?> Recommend(int hand) =>
        await AiCoachService.GetAICoachRecommendRequest(this, review.Id, hand, review.Card.RecType) is not { } reply ? null : new()
        {
            result = reply.result ?? 0,
            result_str = reply.result_str,
            qipu_id = reply.chess_id ?? review.Id,
            hand = reply.hand,
            recommendt = reply.recmmand,
            rec_lefttimes = reply.replay_remaining_times,
            rec_usetimes = reply.replay_used_times,
            score_count = reply.score_count,
        };

    protected override void OnCreated()
    {
        offers.SetGObjectVisble("OpenAiCoach", CanConvert);
        offers.OnClick("OpenAiCoach", OnClickOpenAiCoach);
        // The button belongs to the template passed in, not to this component, so it has to be
        // hidden here.
        WhenDestroyed(() => offers.SetGObjectVisble("OpenAiCoach", false));
        AiCoachController.WhenBought(this, () =>
        {
            if (!isBuyingToConvert)
                return;
            // Cleared before converting, so that a later purchase does not start a second
            // conversion.
            isBuyingToConvert = false;
            AiCoachVipView.CloseAll();
            Convert();
        });
        if (!HasReport)
            return;
        OpenReport();
        RemindOfRenewal();
    }

    void Convert() => AiCoachController.Convert(this, review.Id, () =>
    {
        offers.SetGObjectVisble("OpenAiCoach", false);
        // The new type makes HasReport true, which also turns CanConvert off.
        review.SetReplayType(CoachRecord);
        OpenReport();
    });

    void Apply(GetAICoachReportResponse report)
    {
        Report = report;
        // BuildAiCoachWinrateCurveSequence leaves no entry without a move number or a win rate,
        // which the forced reads of hand below rely on.
        var (curve, moves) = (CoachReport.BuildAiCoachWinrateCurveSequence(report.winrate_list), review.Record.setPiece.mainBranch);
        var model = review.OrlenWinrateModel.SetCurves(
            curve.ConvertAll(after => OrlenCurves.WinratePoint(Percent.OfFraction(after.winrate ?? 0), after.hand!.Value, after.hand.Value - 1)),
            [.. curve.Where(after => after.score is not null).Select(after => OrlenCurves.KomiPoint(after.score!.Value, after.hand!.Value))]);
        // A missing move number becomes 0 and is dropped, like one beyond the end of the main
        // branch.
        model.SetKeyMoves(report.key_point_list.Select(point => point.hand ?? 0).Where(hand => hand >= 1 && hand <= moves.size), moves.GetCurrStone);
        // Totals over all grades, against which each row's count is set: rows of 12 and 8 black
        // moves give 20.
        var (black, white) = (report.fahui_list.Sum(row => row.black_hand ?? 0), report.fahui_list.Sum(row => row.white_hand ?? 0));
        model.PerformLevelData = new()
        {
            itemlist = report.fahui_list.ConvertAll(row =>
                new PerformLevelItemData(CoachReport.Grade(row.fa_hui_tag), row.black_hand ?? 0, black, row.white_hand ?? 0, white)),
            isHideAverage = true,
            onlyShowSelf = report.only_show_self == true,
            selfIsBlack = AiCoachQiLiView.IsMyBlack(report.qili),
        };
        // A missing move number fails this comparison too, so reading its value below cannot
        // throw.
        foreach (var bought in report.recommend_list.Where(bought => bought.hand >= 1))
            review.ApplySingleReplayRecommendHand(bought.hand!.Value, KatagoData.From(bought.orlen_result, review.Record.board.size));
        OrlenData.Inst.SetRecommendCount(report.rec_usetimes, report.rec_lefttimes);
        review.Switch(ReviewMode.Normal);
    }

    /// <summary>Once a day, for a membership that ends soon or has ended and does not renew by itself.</summary>
    async void RemindOfRenewal()
    {
        var (self, today) = (UserInfoData.Inst.Self, World.Today.ToString("O"));
        // The key holds the user's id, so that each account has its own daily reminder.
        var key = $"AiCoachChessRenewalTipDate_{self.uid}";
        if (await AiCoachService.GetAiCoachVipInfoRequest(this) is not { deadline: > 0 and var end, is_ai_coach_subscribe: not true, is_combine_subscribe: not true })
            return;
        // Rounded up: 90000 seconds left are 1.04 days and show as 2, while a deadline that has
        // passed gives 0 or less and is told as expired.
        var days = (int)Math.Ceiling((end - (double)UtilityTools.GetUtcTimeStamp()) / TimeSpan.SecondsPerDay);
        if (days > RenewalTipRemainDaysThreshold || World.Preferences.GetText(key) == today)
            return;
        // Stored only when a tip is shown; the returns above leave the day open.
        World.Preferences.SetText(key, today);
        Tips.Show(days > 0 ? $"{StrUtil.GetStr("AI私教")} {StrUtil.GetStr("剩余{0}天", days)}" : StrUtil.GetStr("AI私教会员已过期"));
    }
}
