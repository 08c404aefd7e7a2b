namespace Mochuan.Client.Features.Shop;

/// <summary>Offers the answer to a problem. The problem's screen hears of the reward and asks for the answer again.</summary>
/// <param name="price">In coins.</param>
public sealed class AnswerAdvView(int price, Action buy, Action share) : AdOfferView(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_ANSWER)
{
    protected override Wording Words => new("ui://CommonRes/member-study", StrUtil.GetStr("查看答案"), StrUtil.GetStr("会员可以随时查看答案"));

    protected override bool OffersMembership => true;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Pages("ways").Page = price > 0 ? 1 : 0;
        root.Child<Button>("moneyButton").Content = StringHelper.Dotted(StrUtil.GetStr("墨币兑换"), $"{price}");
        root.OnClick("moneyButton", () => Take(buy));
        root.OnClick("shareButton", () => Take(share));
    }

    protected override void OnAward(string result_desc) => Close();

    void Take(Action way)
    {
        Close();
        way();
    }
}
