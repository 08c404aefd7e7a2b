using Mochuan.Client.Features.Share;
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Lad;

/// <summary>The verdict on a challenge, and the ways to go on.</summary>
public sealed class LadChallengeResult(ChallengeResult challenge) : FGUIWindowBaseView
{
    static readonly Dictionary<string, SharePlatform> ShareButtons = new()
    {
        ["pl"] = SharePlatform.PL,
        ["pyq"] = SharePlatform.PLZone,
        ["yp"] = SharePlatform.YP,
        ["ypkj"] = SharePlatform.YPZone,
    };

    protected override string TemplateAddress => "ui://LADPractice/ChallengeResult";

    protected override void Bind(Template root)
    {
        var problems = challenge.challengeResultInfos;
        root.Say("title", challenge.Verdict);
        root.Say("level", challenge.level);
        root.Say("count", $"{problems.Count(info => info.IsRight)}/{problems.Count}");
        root.Say("time", challenge.time);
        root.Say("passMark", challenge.PassMark);
        root.SetGObjectVisble("passMark", !challenge.success && challenge.PassMark != "");
        root.Pages("success").Page = challenge.success ? 1 : 0;
        root.Child<Button>("again").Classes.Set("primary", !challenge.success);
        root.Pages("isVip").Page = challenge.challenge_left_count == ChallengeResult.Unlimited ? 1 : 0;
        root.OnClick("close", Close);
        root.OnClick("continue", () => Leave()?.GetNextChallengeRequest(challenge.Level));
        root.OnClick("again", () => Leave()?.GetChallengeRequest(challenge.Level));
        root.OnClick("vipOpen", () =>
        {
            Close();
            LadShowVip.OpenVip();
        });
        root.OnClick("mc", () => LadSharing.ShareChallenge(challenge, SharePlatform.CHAT));
        foreach (var (button, platform) in ShareButtons)
            root.OnClick(button, () =>
            {
                LadSharing.ShareChallenge(challenge, platform);
                Close();
            });
        if (challenge.challenge_left_count is <= 0 and not ChallengeResult.Unlimited && AdvController.IsAvailable)
            OfferAdvert();
    }

    void OfferAdvert()
    {
        var offer = Object.Add(new AdOffer(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_CHALLENGE, words =>
        {
            Leave();
            Tips.Show(words);
        })
        {
            ShowOffline = isOffline => Root.Pages("netStatus").Page = isOffline ? 1 : 0,
        });
        offer.ReportShown();
        Root.Pages("adv").Page = 1;
        Root.Say("advtext", StrUtil.GetStr("免费领{0}次", ChallengeLevelController.Inst?.adwatch_challenge_count));
        Root.OnClick("advOpen", offer.Watch);
    }

    /// <summary>Back to the levels.</summary>
    ChallengeLevelController? Leave()
    {
        Close();
        WindowManger.Inst.Find<ChallengeProblemsView>()?.Close();
        return ChallengeLevelController.Inst;
    }
}
