using Mochuan.Client.Features.Shop;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>The form below a support panel on which a stake is put together. Stake and fee always stay within the user's coins.</summary>
public sealed class QivGuessSupportFormView(Template form, SupportPanel panel) : Component
{
    const int SliderSteps = 100;
    static readonly long[] Chips = [1000, 10_000, 100_000, 1_000_000, 10_000_000, 100_000_000];

    List<DoubleItem> ownedCards = [];
    StakeDraft stake = new();

    public event Action? CoinsAdded;

    /// <summary>The side to be backed; none while the form is closed.</summary>
    public StoneColor Side { get; private set; }

    public bool IsOpen => Side != StoneColor.SC_NONE;

    static long Balance => UserInfoData.Inst.Self.qivMoney;

    static StakeFees? Fees => GuessFormController.Inst.Fees;

    long SliderEnd => Math.Min(Balance, panel.Limit);

    public void OpenSupportForm(StoneColor side)
    {
        (Side, stake) = (side, new());
        GuessFormController.Inst.RequestFees();
        UserInfoData.Inst.UpdateSelfInfo();
        RequestCards();
        ShowCards();
    }

    public void Close()
    {
        // The sheet sinks, and a tab of it comes to lie where the form had the focus.
        if (form.IsKeyboardFocusWithin)
            panel.SupportButton(Side).Focus();
        Side = StoneColor.SC_NONE;
        panel.ShowInfo();
    }

    public async void RequestCards()
    {
        if (await UserInfoPanelSvrCommand.RequestFetchDoubleItemList(this) is { Reply: { } reply })
            LoadPropInfo(reply.double_item_list);
    }

    public void LoadPropInfo(List<DoubleItem> cards)
    {
        ownedCards = cards;
        ShowCards();
    }

    public void Show()
    {
        form.IsVisible = IsOpen;
        if (!IsOpen)
            return;
        stake = stake with { Coins = (Fees ?? StakeFees.None).Fit(stake.Coins, Balance) };
        form.Child<Stone>("PlayerColor").Color = (int)Side;
        form.Say("PlayerName", GuessData.Inst.NameOf(Side));
        form.Child<IconText>("CoinNum").Text = GuessData.getwan(Balance);
        form.Child<Icon>("StakeSign").Kind = stake.Item is null ? "coin" : "ticket";
        form.Say("InputCoin", stake.Item is { } card
            ? $"{GuessData.getwan(card.Worth, 0)} X{stake.ItemCount}"
            : StringHelper.FormatMoneyWithComma(stake.Coins));
        form.Say("SeverCoin", stake.Item is null && Fees is { } fees ? StrUtil.GetStr("服务费：{0}", GuessData.getwan(fees.GetSeverMoney(stake.Coins), 0)) : "");
        form.Say("PlayerGetCoin", GuessData.getwan(stake.Return(panel.OnScreen, Side)));
        var slider = form.Child<StepSlider>("GuessSlider");
        slider.Show(SliderEnd > 0 ? Math.Round((double)stake.Coins * SliderSteps / SliderEnd) : 0, SliderSteps);
        slider.IsEnabled = stake.Item is null;
    }

    protected override void OnCreated()
    {
        form.OnClick("Btn_CloseSupportForm", Close);
        form.OnClick("Btn_Zero", () => Change(new()));
        form.OnClick("Btn_Comfirm", OnClickBtnCommit);
        form.OnClick("AddGold", ShopHelp.OfferCoins);
        form.Child<StepSlider>("GuessSlider").Moved += step => Change(new(SliderEnd * step / SliderSteps));
        form.Child<ItemsControl>("Chips").ShowRows(Chips, "ui://QivGuess/StakeChip", (chip, coins) =>
        {
            chip.Child<Button>("chip").Content = "+" + GuessData.getwan(coins, 0);
            chip.OnClick("chip", () => AddGuess(coins));
        });
    }

    int Owned(DoubleCard card) => ownedCards.FindLast(item => item.item_id == card.Id)?.item_count ?? 0;

    void Change(StakeDraft changed)
    {
        var cardsChange = changed.ItemCount != stake.ItemCount;
        stake = changed;
        Show();
        if (cardsChange)
            ShowCards();
    }

    void ShowCards() => form.Child<ItemsControl>("Cards").RefillRows(DoubleCard.All, "ui://QivGuess/StakeCard", (tile, card) =>
    {
        var left = Owned(card) - stake.CountOf(card);
        tile.Say("worth", GuessData.getwan(card.Worth, 0));
        tile.Say("count", $"X{left}");
        tile.Pages("Owned").Page = left > 0 ? 1 : 0;
        tile.OnClick("card", () => ClickProp(card));
    });

    void AddGuess(long coins)
    {
        if (stake.Item is not null)
            Tips.Show(StrUtil.GetStr(StakeDraft.NeverBoth));
        else if (Balance < StakeDraft.LeastCoins)
            NewAlert.Confirm(StrUtil.GetStr("墨币不足，是否去获得？"), () => ShopHelp.OpenShop(0), StrUtil.GetStr("去获得"));
        else if (Math.Min(stake.Coins + coins, Balance) <= panel.Limit)
            AllCoins.Ask(stake.Coins + coins, () => Add(coins));
        else if (panel.CutsToLimit)
        {
            Add(panel.Limit - stake.Coins);
            Tips.Show(StrUtil.GetStr("支持不能超过{0}", GuessData.getwan(panel.Limit)));
        }
        else
            Tips.Show(StrUtil.GetStr("当前支持限额{0}墨币/次", GuessData.getwan(panel.Limit, 0)));

        void Add(long more)
        {
            Change(new(stake.Coins + more));
            CoinsAdded?.Invoke();
        }
    }

    void ClickProp(DoubleCard card)
    {
        if (stake.RefusalOf(card, Owned(card)) is { } refusal)
            Tips.Show(StrUtil.GetStr(refusal));
        else
            Change(new(Item: card, ItemCount: stake.ItemCount + 1));
    }

    void OnClickBtnCommit()
    {
        if (stake.Item is null && panel.RefusalOf(stake.Coins) is { } refusal)
        {
            Tips.Show(refusal);
            return;
        }
        panel.Send(Side, stake);
        Close();
    }
}
