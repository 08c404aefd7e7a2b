using Avalonia.Controls;
using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Shop;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Offers the ripe tree's crop on the home page, and a larger one for watching an advert.</summary>
public sealed class GoldFarmResultView(string picture, FetchAppOnlineTreeStatusResponse tree)
    : AwardView(Award.Told(StrUtil.GetStr(tree.first_sub_task_desc ?? ""), picture), [])
{
    const double SecondsShown = 1.5, FallHeight = 280, FirstFallSeconds = 0.4, SecondsBetweenCoins = 0.14;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Child<TextBlock>("title").Text = StrUtil.GetStr("发财树");
        root.Child<Button>("confirmBtn").Content = StrUtil.GetStr("领取");
        if (tree.ad_watch?.is_adwatch != 1 || !AdvController.IsAvailable)
            return;
        var offer = Object.Add(new AdOffer(proto.adwatch.SceneType.ST_AD_WATCH_ONLINE_TREE, words =>
        {
            GoldFarmController.Inst.Refresh();
            ShowCrop(words);
        })
        {
            ShowOffline = ShowOffline,
        });
        offer.ReportShown();
        root.Child<Button>("extraBtn").Content = tree.ad_watch.adwatch_desc;
        root.Child<Button>("extraBtn").IsVisible = true;
        root.OnClick("extraBtn", offer.Watch);
    }

    protected override void Confirm() => GoldFarmController.Inst.RequestGetTreeAward(ShowCrop);

    void ShowOffline(bool isOffline)
    {
        var note = Root.Child<TextBlock>("note");
        (note.Text, note.IsVisible) = (StrUtil.GetStr("网络已断开，正在重新连接"), isOffline);
        Root.Child<Button>("extraBtn").IsEnabled = !isOffline && Root.Child<Button>("confirmBtn").IsEnabled;
    }

    void ShowCrop(string words)
    {
        if (IsDestroyed)
            return;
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
