using proto.adwatch;
using AdScene = proto.adwatch.SceneType;

namespace Mochuan.Client.Features.Shop;

/// <summary>The adverts of the screen after a game: the button of its own, and the offers that the game's result has brought.</summary>
public sealed class GameEndAdverts(Button space) : Component
{
    const AdScene Scene = AdScene.ST_AD_WATCH_PLAY_END_RESULT;

    public static void Offer(proto.game.SetGameResultNotify? result)
    {
        if (result?.adwatch_clear_lose == 1)
            AdvController.Inst.AdWatchClearLoseRecordNotify(AdScene.ST_AD_WATCH_CLEAR_LOSE_RECORD);
        else if (result?.adwatch_flycutter_clear_lose == 1)
            AdvController.Inst.AdWatchClearLoseRecordNotify(AdScene.ST_AD_WATCH_FLYCUTTER_CLEAR_LOSE_RECORD);
        if (result?.adwatch_flycutter_winner_award == 1)
            AdvController.Inst.MoneyChangeNotify(result.adwatch_flycutter_winner_money ?? 0);
    }

    protected override async void OnStarted()
    {
        SplashAdverts.UpdateSplashADConfig();
        if (!AdvController.IsAvailable || (await AdvController.Inst.OnFetchAdwatchAwardRequest(this, Scene).Quietly()).Reply is not { award: { } award })
            return;
        var offer = Object.Add(new AdOffer(Scene, words => OnAward(award, words)));
        offer.ReportShown();
        space.Content = StringHelper.Either(award.button_desc, StrUtil.GetStr("观看广告"));
        space.Click += (_, _) => offer.Watch();
        space.IsVisible = true;
    }

    void OnAward(AdwatchAwardCfg award, string words)
    {
        (space.Content, space.IsEnabled) = (StrUtil.GetStr("已领取"), false);
        AppUIManager.Inst.OpenFGUIByWindow(new GameEndAdvView(award, words));
    }
}
