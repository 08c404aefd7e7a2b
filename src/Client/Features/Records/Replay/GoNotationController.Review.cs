using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>The AI's share of the page: the review of the record, and the AI card while moves are tried.</summary>
public sealed partial class GoNotationController
{
    public RecordReview Review { get; private set; } = null!;

    /// <summary>Trying moves comes with the AI card.</summary>
    bool IsStudyPage => Review.Mode != ReviewMode.None || IsJieshuo;

    /// <summary>The curves are those of the user's own colour, and else black's.</summary>
    public static StoneColor GetWinRateSide =>
        Opened.Players.ToUser(StoneColor.SC_WHITE).uid is not 0 and var white && white == UserInfoData.Inst.Self.uid
            ? StoneColor.SC_WHITE
            : StoneColor.SC_BLACK;

    public void OnClickRecommend() => Review.Fupan?.ClickRec(CurRoundNumInt);

    /// <summary>A candidate shows its line, the played move goes one move on.</summary>
    public void OnClickOrlenPoint(object? mark)
    {
        if (mark is KatagoData candidate)
            view.Ai.ShowKataGoRecommendPoints(candidate.Pieces);
        else
            Try.Step(1);
    }

    void BeginReview()
    {
        // Whatever was asked for the former record ends with it.
        Review?.Object.Destroy();
        Review = new SceneObject(Object).Add(
            new RecordReview((long)Opened.Id, Opened.Review, view.Offers, view.Ai.View));
        Review.Changed += RefreshBoard;
        Review.Applied += () =>
        {
            view.OpenReview(later: Try.isTry);
            if (Try.isTry)
                Tips.Show(StrUtil.GetStr("复盘已完成，关闭“试下”后可查看"));
            if (Review.Coach?.Report is not null)
                UpdateUIDisplay();
        };
    }

    void DrawReview()
    {
        var showsReview = Review.Mode != ReviewMode.None && !Try.isTry;
        view.ShowReviewMode(Review, isAiStudy: IsStudyPage && Try.isTry, IsJieshuo);
        view.ShowRenewalTip(Review.Coach?.RenewalTip ?? "");
        if (IsStudyPage)
            view.Ai.Draw(withMarks: !showsReview && !view.Trend.IsTrend);
        if (!showsReview)
            return;

        var played = Review.Record.setPiece.mainBranch[CurRoundNumInt];
        var round = RoundDescription.Of(Review.Model, CurRoundNumInt, played?.side ?? Review.Record.board.currStone, played, Review.Mode == ReviewMode.Normal);
        var several = view.FunctionZone == FunctionZoneCtrlStatus.OrLen ? OrLenPointSelectionView.ShowsSeveral : view.Ai.View.IsSelectMorePoint;
        view.ShowCurves(Review, GetWinRateSide, CurRoundNumInt, Try.MoveCount);
        var canRecommend = Review.Mode == ReviewMode.Normal && CurRoundNumInt > 0 && round.Data is null;
        view.ShowRound(round, view.Trend.IsTrend ? [] : round.Marks(several), canRecommend);
    }
}
