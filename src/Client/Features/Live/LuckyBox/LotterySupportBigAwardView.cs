namespace Mochuan.Client.Features.Live;

/// <summary>The round's pool, the time of its draw, the user's boxes and the ranking by boxes opened.</summary>
public sealed class LotterySupportBigAwardView : FGUIWindowBaseView
{
    const double SecondsBetweenTicks = 0.5;

    readonly LotterySupportController boxes = LotterySupportController.Inst;
    Stepper num = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://LotterySupport/LuckBagView";

    LotterySupportModel Model => boxes.Model;

    protected override void Bind(Template root)
    {
        num = root.Child<Stepper>("num");
        var atOnce = root.Child<CheckBox>("UseGiftCheck");
        atOnce.IsChecked = boxes.UsesBoxesAtOnce;
        root.OnClick("UseGiftCheck", () => boxes.UsesBoxesAtOnce = atOnce.IsChecked == true);
        root.OnClick("back", Close);
        root.OnClick("historyBtn", ChampionHistoryView.Show);
        root.OnClick("helpBtn", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.ChampionRuleUrl, fullScreen: true));
        root.OnClick("getBag", BroadcastCommand.Inst.RequestCanSupportRoomKey);
        root.OnClick("useBtn", Use);
        this.Listen(eEventType.OnQGWChannelConnected, _ => LuckyBoxCommand.SUBSCRIBELuckyBoxRequest());
        boxes.Watch(this, UpdateUI);
        Repeat(SecondsBetweenTicks, SecondsBetweenTicks, ShowClock);
        LuckyBoxCommand.SUBSCRIBELuckyBoxRequest();
    }

    protected override void OnDestroyed() => LuckyBoxCommand.UnSUBSCRIBELuckyBoxRequest();

    void Use()
    {
        boxes.UseLuckyBoxRequest(num.Value);
        num.Value = 0;
    }

    void UpdateUI()
    {
        var self = UserInfoData.Inst.Self;
        Root.Say("qivmoney", StringHelper.FormatMoneyWithComma(Model.Round.total_money ?? 0));
        Root.Say("bestShare", Model.BestShareText);
        Root.Say("suplusNum", StrUtil.GetStr("我的福袋：{0}", Model.Own.left_box_num ?? 0));
        num.SetRange(Math.Min(1, Model.Openable), Model.Openable);
        num.IsEnabled = Root.Child<Button>("useBtn").IsEnabled = Model.Openable > 0;
        var rows = Model.lucky_box_rank_list.Select((user, index) => new LuckyBoxRow(
            $"{index + 1}", UserInfoHelp.GetReadableName(user.nickname ?? "", user.englishname ?? ""), $"{user.box_num}", user.uid == self.uid)).ToList();
        // The user always heads the list; one who leads the round need not stand there twice.
        if (rows is not [{ IsOwn: true }, ..])
            rows.Insert(0, new(
                Model.Own.used_box_num > 0 ? $"{Model.Own.used_box_num_order}" : "--", self.userName, $"{Model.Own.used_box_num ?? 0}", IsOwn: true));
        Root.Child<ItemsControl>("list").RefillRows(rows, LuckyBoxRow.Address, LuckyBoxRow.Show);
        ShowClock();
    }

    /// <summary>The time of the draw, and shortly before it the seconds that are left.</summary>
    void ShowClock()
    {
        if (Model.Round.round_time_s is not { } draw)
            return;
        var (left, countdown) = (Math.Max(0, draw - UtilityTools.GetUtcTimeStamp()), Model.Round.countdown_time_s ?? 0);
        Root.Pages("c2").Page = left > countdown ? 0 : 1;
        Root.Child<IconText>("time").Text = left > countdown
            ? StrUtil.GetStr("{0}开奖", CommonTool.UnixToDataTime(draw).ToString("HH:mm", CultureInfo.InvariantCulture))
            : StrUtil.GetStr("{0}s", left);
        Root.Child<ProgressBar>("progress").Value = 100.0 * left / Math.Max(1, countdown);
    }
}
