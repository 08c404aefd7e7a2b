using Mochuan.Client.App;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Records;

namespace Mochuan.Gallery;

/// <summary>The replay page with a made-up review.</summary>
static class ReviewSamples
{
    const int Blunder = 12;

    /// <summary>Black's chances before each move.</summary>
    static readonly float[] Chances = [48, 47, 49, 48, 52, 43, 61, 60, 62, 53, 54, 52, 63.5f, 38.2f, 56, 35, 44, 26, 27];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["review-offers"] = () => Show(ReviewMode.None, FunctionZoneCtrlStatus.Default),
        ["review-curve"] = () => Show(ReviewMode.Normal, FunctionZoneCtrlStatus.Winrate),
        ["review-locked"] = () => Show(ReviewMode.Normal, FunctionZoneCtrlStatus.OpenAiCoachQiLi),
        ["review-report"] = () => Show(ReviewMode.Upper, FunctionZoneCtrlStatus.Winrate, _ => PlayWhite()),
        ["review-blunders"] = () => Show(ReviewMode.Upper, FunctionZoneCtrlStatus.BlunderAnalysis),
        ["review-grades"] = () => Show(ReviewMode.Upper, FunctionZoneCtrlStatus.PerformLevel),
        ["review-candidates"] = () => Show(ReviewMode.Jingjie, FunctionZoneCtrlStatus.OrLen),
        ["review-card"] = () => Show(ReviewMode.Upper, FunctionZoneCtrlStatus.Winrate, page => page.Try.OnClickTry()),
    };

    static void Show(ReviewMode mode, FunctionZoneCtrlStatus zone, Action<GoNotationController>? then = null) => ReplaySamples.Show(ReplaySamples.Opening, then: page =>
    {
        var review = page.Review;
        OrlenData.Inst.SetScore(1280);
        OrlenData.Inst.SetRecommendCount(used: 2, left: 18);
        review.SetReplayType(RecordReview.Reviewable);
        if (mode == ReviewMode.Normal)
            review.OrlenWinrateModel.SetOrlenCurve(
                [.. Chances.Skip(1).Select((_, move) => 1 - Rate(move + 1))], [.. Chances.Skip(1).Select((_, move) => -Lead(Rate(move + 1)))], review.Record);
        else
            review.OrlenWinrateModel.SetOrlenJingjie(review.Record.setPiece, Chances.Select((_, round) => Position(round)));
        if (mode != ReviewMode.None)
            review.Switch(mode);
        ((GoNotationPage)SceneMgr.Inst.CurrentScene!).FunctionZone = zone;
        page.Try.GoTo(Blunder);
        then?.Invoke(page);
    });

    /// <summary>The record becomes a game of the user's own.</summary>
    static void PlayWhite()
    {
        var (record, uid) = (AppData.Inst.Record, UserInfoData.Inst.Self.uid = 1);
        AppData.Inst.Record = record with { Players = record.Players with { whiteUid = uid } };
    }

    /// <summary>Of the side to move.</summary>
    static float Rate(int round) => (round % 2 == 0 ? Chances[round] : 100 - Chances[round]) / 100;

    static float Lead(float rate) => Percent.Round((rate - 0.5f) * 25);

    static RoundWrapper Position(int round) => new(round,
    [
        .. new[] { (2, 14), (13, 3), (2, 9) }.Select((point, place) =>
            new RoundWrapper.MoveData(Rate(round) - place * 0.024, Lead(Rate(round) - place * 0.024f), [point, (5, 17)])),
    ]);
}
