namespace Mochuan.Client.Features.Shop;

/// <summary>Offers more attempts at the challenge.</summary>
public sealed class LadChallengeAdvView(int? attempts) : AdOfferView(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_CHALLENGE)
{
    protected override Wording Words => new(
        "ui://CommonRes/member-study",
        StrUtil.GetStr("今日闯关次数已用完"),
        AdvController.IsAvailable ? StrUtil.GetStr("免费领{0}次", attempts) : "");

    protected override bool OffersMembership => true;

    protected override void OnAward(string result_desc)
    {
        Close();
        Tips.Show(result_desc);
    }
}
