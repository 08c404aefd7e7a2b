/*
 * Shows a crop the user may collect, by confirming or, when the server's reply offers one, by
 * watching an advert. Both ways end in ShowCrop with the server's words: confirming goes through
 * GoldFarmController.RequestGetTreeAward, the advert through OfferAdvert. ShowCrop then puts up
 * the awards, locks both buttons and lets coins fall until a delay closes the view.
 */
using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Shop;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Offers the ripe tree's crop on the home page, and a larger one for watching an advert.</summary>
public sealed class GoldFarmResultView(string picture, FetchAppOnlineTreeStatusResponse tree)
    : AdvertAwardView(Award.Told(StrUtil.GetStr(tree.first_sub_task_desc ?? ""), picture))
{
    /// <summary>
    /// Coin 0 falls for 0.4 s and coin 1 for 0.54 s; coin 7 needs 1.38 s and still lands within
    /// SecondsShown, while a coin 8 would need 1.52 s.
    /// </summary>
    const double SecondsShown = 1.5, FallHeight = 280, FirstFallSeconds = 0.4, SecondsBetweenCoins = 0.14;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        Layer.TappedOutside += Close;
        root.Say("title", StrUtil.GetStr("发财树"));
        root.Child<Button>("confirmBtn").Content = StrUtil.GetStr("领取");
        if (tree.ad_watch is { is_adwatch: 1 } advert)
            OfferAdvert(proto.adwatch.SceneType.ST_AD_WATCH_ONLINE_TREE, advert.adwatch_desc, words =>
            {
                GoldFarmController.Inst.Refresh();
                ShowCrop(words);
            });
    }

    /// <summary>
    /// While an earlier harvest is unanswered the controller calls neither ShowCrop nor Close, so a
    /// second tap changes nothing.
    /// </summary>
    protected override void Confirm() => GoldFarmController.Inst.RequestGetTreeAward(ShowCrop, Close);

    void ShowCrop(string words)
    {
        // The answer may come after the view has gone; its words are then told as a tip, without
        // touching Root.
        if (IsDestroyed)
        {
            Tips.Show(words);
            return;
        }
        ShowAwards(Award.Told(words), []);
        Root.Child<Button>("confirmBtn").IsEnabled = Root.Child<Button>("extraBtn").IsEnabled = false;
        PalyQivMoneyTransition();
    }

    void PalyQivMoneyTransition()
    {
        var overlay = Root.Child<Template>("overlay");
        overlay.Address = "ui://Task/HarvestCoins";
        foreach (var (index, coin) in overlay.Child<Canvas>("coins").Children.Index())
            Run(Flight.From(coin, new(0, -FallHeight), seconds: FirstFallSeconds + index * SecondsBetweenCoins));
        if (XmlSetting.Inst.m_AnimationAudio)
            ShareSounds.Inst.PlaySound(GameResPath.CollectMoney);
        Delay(SecondsShown, Close);
    }
}
