using proto.adwatch;

namespace Mochuan.Practice.Shop;

/// <summary>Coins for an advert on the screen after a game, a few times a day.</summary>
static class GameEndAdvert
{
    const int Coins = 500, TimesADay = 3;
    const string Counter = "adverts.game-end";

    public static void AddTo(PracticeContext practice)
    {
        practice.Adverts.Reward(SceneType.ST_AD_WATCH_PLAY_END_RESULT, Grant, Offer);

        AdwatchAwardCfg? Offer(long uid) => practice.Counters.Today(uid, Counter) >= TimesADay
            ? null
            : new() { button_desc = practice.Translate(uid, "看广告领{0}墨币", Coins), award_result_url = Award.CoinsPicture };

        string? Grant(long uid)
        {
            if (!practice.Counters.TryUse(uid, Counter, TimesADay))
                return null;
            practice.Wallet.Give(uid, Asset.Coins, Coins, "广告奖励");
            return practice.Coins(uid, Coins);
        }
    }
}
