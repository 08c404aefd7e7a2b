namespace Mochuan.Client.Features.Shop;

/// <summary>Offers more coins to the winner of a fly-cutter game.</summary>
public sealed class SpecialView(long coins) : AdOfferView(proto.adwatch.SceneType.ST_AD_WATCH_FLY_CUTTER_WINNER_AWARD)
{
    protected override Wording Words => new(Award.CoinsPicture, StrUtil.GetStr("额外奖励"), StrUtil.GetStr("{0}墨币", coins));

    protected override void OnAward(string result_desc)
    {
        Close();
        AwardView.Show(Award.Told(result_desc));
    }
}
