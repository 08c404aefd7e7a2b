namespace Mochuan.Client.Features.Lad;

/// <summary>The verdict on a challenge, and the ways to go on.</summary>
public sealed class LadChallengeResult(ChallengeResult challenge) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://LADPractice/ChallengeResult";

    protected override void Bind(Template root)
    {
        var problems = challenge.challengeResultInfos;
        root.SetGTextFieldText("title", challenge.Verdict);
        root.SetGTextFieldText("level", challenge.level);
        root.SetGTextFieldText("count", $"{problems.Count(info => info.IsRight)}/{problems.Count}");
        root.SetGTextFieldText("time", challenge.time);
        root.Pages("success").Page = challenge.success ? 1 : 0;
        root.Pages("isVip").Page = challenge.challenge_left_count == ChallengeResult.Unlimited ? 1 : 0;
        root.OnClick("close", Close);
        root.OnClick("continue", () => Leave()?.GetNextChallengeRequest(challenge.Level));
        root.OnClick("again", () => Leave()?.GetChallengeRequest(challenge.Level));
        root.OnClick("vipOpen", () =>
        {
            Close();
            LadShowVip.OpenVip();
        });
    }

    /// <summary>Back to the levels.</summary>
    ChallengeLevelController? Leave()
    {
        Close();
        WindowManger.Inst.Find<ChallengeProblemsView>()?.Close();
        return ChallengeLevelController.Inst;
    }
}
