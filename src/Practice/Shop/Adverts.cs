using proto.adwatch;

namespace Mochuan.Practice.Shop;

/// <summary>Rewards for watched adverts.</summary>
/// <remarks>A report names the second in which its advert ended: one that comes again gets the same answer, and no second reward.</remarks>
public sealed class Adverts(PracticeContext practice)
{
    const int DaysWithoutSplash = 3;

    readonly Dictionary<SceneType, (Func<long, string?> Grant, Func<long, AdwatchAwardCfg?>? Offer)> rewards = [];
    readonly Dictionary<SceneType, Func<long, bool, string>> promises = [];

    public static void AddTo(PracticeContext practice)
    {
        var (adverts, web) = (practice.Adverts, practice.Web);
        practice.Database.Define("adverts", "CREATE TABLE rewarded_adverts (uid INTEGER, scene INTEGER, words TEXT, PRIMARY KEY (uid, scene))",
            "CREATE TABLE promised_adverts (uid INTEGER, scene INTEGER, is_ranked INTEGER, PRIMARY KEY (uid, scene))",
            "ALTER TABLE rewarded_adverts ADD COLUMN time INTEGER");
        web.Add("/cgi/FetchAdvConfig", call => new JsonObject
        {
            ["result"] = 0,
            ["count_per_day"] = adverts.SeesSplash(call.Number("uid")) ? 1 : 0,
            ["interval_seconds"] = 10,
            ["reward_bidding"] = "",
        });
        web.Add("/adwatch/AdWatchPopupReport", call => adverts.Take(call, (_, _, _) => ""));
        web.Add("/adwatch/AdWatchClickReport", call => adverts.Take(call, (_, _, _) => ""));
        web.Add("/adwatch/AdWatchReport", call => adverts.Take(call, adverts.Grant));
        practice.Gateway.Server(Servers.SVR_TYPE_ADWATCH_SVR)
            .On<FetchAdwatchAwardRequest, FetchAdwatchAwardResponse>(AD_WATCH_MSG_ID.MTID_FETCH_ADWATCH_AWARD, adverts.Offer);
    }

    /// <summary>Enters the reward of a scene.</summary>
    /// <param name="grant">Gives it to a user and tells of it in the user's language; null when none is due.</param>
    /// <param name="offer">Describes it, for a scene whose screen asks beforehand; null when none is due.</param>
    public void Reward(SceneType scene, Func<long, string?> grant, Func<long, AdwatchAwardCfg?>? offer = null) => rewards.Add(scene, (grant, offer));

    /// <summary>Enters the reward of a scene that has to be promised for each advert.</summary>
    /// <param name="grant">Gets the user, and whether the game was a ranked one.</param>
    public void RewardPromised(SceneType scene, Func<long, bool, string> grant) => promises.Add(scene, grant);

    /// <summary>Holds one reward ready for one user, until the advert is watched.</summary>
    public void Promise(long uid, SceneType scene, bool isRanked) =>
        practice.Database.Run($"INSERT OR REPLACE INTO promised_adverts VALUES ({uid}, {scene}, {isRanked})");

    /// <summary>The client starts with an advert now and then, but neither for members nor in an account's first days.</summary>
    bool SeesSplash(long uid) => practice.Accounts.ByUid(uid) is { } user
        && user.Since.AddDays(DaysWithoutSplash) <= practice.Now && practice.Memberships.Rank(uid) == MemberTier.None;

    FetchAdwatchAwardResponse Offer(Session from, FetchAdwatchAwardRequest request) =>
        rewards.GetValueOrDefault((SceneType)(request.scene ?? 0)).Offer?.Invoke(from.Uid) is { } award
            ? new() { result = 0, award = award }
            : new() { result = (int)AD_WATCH_ERR_CODE.AD_WATCH_CFG_ERROR };

    JsonObject Take(WebCall report, Func<long, SceneType, long, string?> answer)
    {
        var (uid, scene, time) = (report.Number("uid"), report.Number("scene"), report.Number("time_s"));
        var token = FileMD5Helper.OfText($"{uid}{scene}{time}{ServiceSettings.Inst.Key("advertReports")}");
        if (report.Text("token") != token || practice.Accounts.ByUid(uid) is null)
            return new() { ["result"] = (int)AD_WATCH_ERR_CODE.AD_WATCH_TOKEN_ERROR };
        return answer(uid, (SceneType)scene, time) is { } words
            ? new() { ["result"] = 0, ["result_desc"] = words, ["uid"] = uid, ["scene"] = $"{scene}" }
            : new() { ["result"] = (int)AD_WATCH_ERR_CODE.AD_WATCH_CFG_ERROR, ["result_desc"] = practice.Translate(uid, "现在没有可领取的奖励") };
    }

    string? Grant(long uid, SceneType scene, long time)
    {
        var known = practice.Database.Query(
            $"SELECT words FROM rewarded_adverts WHERE uid = {uid} AND scene = {scene} AND time = {time}", row => row.Text("words"));
        if (known is [var told])
            return told;
        var promised = practice.Database.Query(
            $"DELETE FROM promised_adverts WHERE uid = {uid} AND scene = {scene} RETURNING is_ranked", row => row.Bool("is_ranked"));
        var words = promised is [var isRanked] ? promises[scene](uid, isRanked) : rewards.GetValueOrDefault(scene).Grant?.Invoke(uid);
        if (words is not null)
            practice.Database.Run($"INSERT OR REPLACE INTO rewarded_adverts VALUES ({uid}, {scene}, {words}, {time})");
        return words;
    }
}
