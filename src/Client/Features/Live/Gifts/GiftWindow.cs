using Mochuan.Client.Features.Guess;
using Mochuan.Client.Features.Shop;
using proto.champion;

namespace Mochuan.Client.Features.Live;

/// <summary>Where a watcher chooses a player and a gift. The first press on a gift arms it, each further one gives one, and holding gives more.</summary>
public sealed class GiftWindow(Template panel) : Component
{
    const double SecondsBetweenGifts = 0.15;

    readonly ChampionModel model = ChampionModel.Inst;
    readonly LotterySupportController boxes = LotterySupportController.Inst;
    PlayerInfo? receiver;
    int? armedGift;
    DelayedCall? holding;

    /// <summary>The server has said something about its gifts.</summary>
    public event Action? OfferChanged;

    public bool IsOpen => panel.IsVisible;

    public static void Tell(string text) => NewAlert.ShowAlert(text, AlertType.Ok, title: StrUtil.GetStr("温馨提示"));

    public void Open()
    {
        if (UtilityTools.IsChampionBlocked || IsOpen)
            return;
        panel.IsVisible = true;
        ShowCoins();
        Choose(null);
        ShowLuckyBoxes();
        ChampionSvrCommand.GetGiftListRequest();
        LuckyBoxCommand.AllInfoRequest();
    }

    public void Close() => panel.IsVisible = false;

    protected override void OnCreated()
    {
        panel.OnClick("closeChampionWindow", Close);
        panel.OnClick("WhiteSide", () => Choose(LiveInfo.Game.whitePlayer));
        panel.OnClick("BlackSide", () => Choose(LiveInfo.Game.blackPlayer));
        panel.OnClick("showRule", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.ChampionRuleUrl, fullScreen: true));
        panel.OnClick("AddGold", ShopHelp.OfferCoins);
        panel.OnClick("GoGiftBag", LotterySupportController.ShowLotterySupportView);
        this.Listen(eEventType.GRANDSTAND_SHOW_CHAMPION_PANEL, _ => Open());
        this.Listen(eEventType.GRANDSTAND_CREATE_NEW_LIVE_GAME, _ => Choose(null));
        model.WhenChanged(this, UpdateChampionGift);
        boxes.WhenChanged(this, ShowLuckyBoxes);
    }

    protected override void OnUpdate()
    {
        if (IsOpen)
            ShowCoins();
    }

    static string NameOf(PlayerInfo player) => LiveInfo.Inst.GetLivePlayerShowName(player);

    void ShowCoins() => panel.Child<IconText>("selfMoney").Text = GuessData.getwan(Self.qivMoney);

    void ShowLuckyBoxes()
    {
        panel.Child<IconText>("giftBagTotalDesc").Text = boxes.Model.PoolText;
        ToolTip.SetTip(panel.Child<Button>("GoGiftBag"), boxes.Model.BestShareText);
    }

    void Choose(PlayerInfo? player)
    {
        (receiver, armedGift) = (player, null);
        foreach (var (side, shown) in new[] { ("White", LiveInfo.Game.whitePlayer), ("Black", LiveInfo.Game.blackPlayer) })
        {
            panel.Say(side + "Name", NameOf(shown));
            panel.Child<RadioButton>(side + "Side").IsChecked = shown == player;
        }
        ShowGifts();
    }

    /// <summary>The cells stay as they are during a combo: one of them may be held.</summary>
    void UpdateChampionGift()
    {
        OfferChanged?.Invoke();
        if (IsOpen && model.Combos.Count == 0)
            ShowGifts();
    }

    void ShowGifts() => panel.Child<ItemsControl>("list").ShowRows(model.Gifts, "ui://Grandstand/GiftItem", (cell, gift) =>
    {
        cell.Say("n0", gift.name ?? "");
        cell.Child<IconText>("gift1Cost").Text = StringHelper.FormatMoneyWithSuffix(gift.mochuan_money ?? 0);
        cell.Child<Picture>("loaderFlower").Address = ChampionModel.Picture(gift.id);
        var flag = cell.Child<Label>("vipFlag");
        flag.IsVisible = gift.vip_only == 1 && !User.isAnyVip;
        flag.Content = gift.remain_present_day > 0 ? StrUtil.GetStr("剩{0}次", gift.remain_present_day) : StrUtil.GetStr("VIP可用");
        var button = cell.Child<Button>("buttonFlower");
        button.Classes.Set("armed", gift.id == armedGift);
        cell.OnClick("buttonFlower", () => Press(gift, button));
    });

    void Press(Gift gift, Button button)
    {
        holding?.Stop();
        if (GameData.Inst.gameState != RoomGameStatus.RGS_PLAY || LiveInfo.Game.isGameEnd)
            Tell(StrUtil.GetStr("比赛尚未开始,请稍候"));
        else if (receiver is not { } player)
            Tell(StrUtil.GetStr("请先选择所要声援的用户"));
        else if (!model.Bought)
            AskToExchange(gift, player);
        else if (armedGift != gift.id)
            Arm(gift);
        else if (Give(gift, player))
            holding = Repeat(2 * SecondsBetweenGifts, SecondsBetweenGifts, () =>
            {
                if (!button.IsPressed || !Give(gift, player))
                    holding?.Stop();
            });
    }

    void Arm(Gift gift)
    {
        armedGift = gift.id;
        ShowGifts();
    }

    void AskToExchange(Gift gift, PlayerInfo player) => NewAlert.Confirm(
        StrUtil.GetStr("是否用{0}墨币兑换{1}\n声援“{2}”", gift.mochuan_money, gift.name, NameOf(player)) + "\n\n" + StrUtil.GetStr("声援后下次不再提示。"),
        () =>
        {
            model.Bought = true;
            Arm(gift);
        },
        title: StrUtil.GetStr("温馨提示")).DefaultToCancel();

    bool Give(Gift gift, PlayerInfo player)
    {
        var count = model.CountOf(gift, player.id) + 1;
        if (count > (gift.remain_present_day ?? 0))
            TellLimit(gift);
        else if (Self.qivMoney < gift.mochuan_money * count)
            Tell(StrUtil.GetStr("墨币余额不足"));
        else
        {
            model.AddToCombo(gift, player.id, NameOf(player));
            Msgs.Inst.Fire(eEventType.DEVICE_VIBRATE);
            return true;
        }
        return false;
    }

    static void TellLimit(Gift gift)
    {
        if (gift.vip_only == 1 && !User.isAnyVip)
            NewAlert.Confirm(
                StrUtil.GetStr("本声援道具为vip专享"), () => ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.LiveCheer), OkBtnText: StrUtil.GetStr("了解会员"));
        else
            Tell(StrUtil.GetStr("每日最多声援{0}个{1}，您已到上限", gift.max_present_per_day, gift.name));
    }
}
