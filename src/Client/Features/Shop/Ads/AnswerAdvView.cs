namespace Mochuan.Client.Features.Shop;

/// <summary>Offers the answer to a problem. The problem's screen hears of the reward and asks for the answer again.</summary>
public sealed class AnswerAdvView() : AdOfferView(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_ANSWER)
{
    protected override Wording Words => new("ui://CommonRes/member-study", StrUtil.GetStr("查看答案"), StrUtil.GetStr("会员可以随时查看答案"));

    protected override bool OffersMembership => true;

    protected override void OnAward(string result_desc) => Close();
}
