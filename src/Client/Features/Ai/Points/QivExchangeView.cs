/*
 * Lets the user choose a number of points and pay for them with coins. The prices come through
 * AskForRule and SetRule; until then rule is null and the buy button stays disabled. Each change
 * of amount, prices or user data leads to ExchangeCalculation, which works out the cost and
 * decides whether buying is possible.
 */
using Mochuan.Client.Features.Shop;
using orlen;

namespace Mochuan.Client.Features.Ai;

/// <summary>The sheet on which coins buy AI points. Nothing can be chosen or bought before the prices are there.</summary>
public sealed class QivExchangeView : SheetView
{
    MoneyExchangeOrlenScoreCfgResponse? rule;
    Stepper number = null!;
    TextBlock tip = null!;
    Button ok = null!;
    ListNotice notice = null!;
    /// <summary>
    /// Keeps the button disabled when new user data triggers ExchangeCalculation in the middle of
    /// an exchange.
    /// </summary>
    bool isExchanging;

    protected override string TemplateAddress => "ui://OrlenScoreNew/QivExchange";

    static long Coins => UserInfoData.Inst.Self.qivMoney;

    public void SetRule(MoneyExchangeOrlenScoreCfgResponse prices)
    {
        rule = prices;
        Root.Pages("hasRule").Page = 1;
        notice.ShowCount(1);
        Root.Say("exchangeRule", StrUtil.GetStr(
            "每次最多兑换{0}积分。每积分{1}墨币；黄金及跃棋会员{2}墨币，白金会员{3}墨币。",
            prices.max_exchange_score ?? 0, prices.normal_exchange_money ?? 0, prices.gold_exchange_money ?? 0, prices.white_gold_exchange_money ?? 0));
        // The cap at int.MaxValue keeps the cast from overflowing.
        number.SetRange(1, (int)Math.Min(prices.max_exchange_score ?? 0, int.MaxValue));
        ExchangeCalculation();
    }

    protected override void BindSheet(Template root)
    {
        (number, tip, ok) = (root.Child<Stepper>("Number"), root.Child<TextBlock>("MaxNumber"), root.Child<Button>("QivExchangeOk"));
        notice = root.Child<ListNotice>("notice");
        notice.Retry += AskForRule;
        number.Changed += OnAmountChosen;
        root.OnClick("QivExchangeOk", Exchange);
        root.OnClick("AddQivMoney", () => ShopHelp.OpenShop(0));
        UserInfoData.Inst.Watch(this, ExchangeCalculation);
    }

    protected override void OnStarted()
    {
        UserInfoData.Inst.UpdateSelfInfo();
        // Prices set before the start through SetRule are used as they are, without a request.
        if (rule is null)
            AskForRule();
    }

    async void AskForRule()
    {
        if (await QivExchangeService.MoneyExchangeOrlenScoreCfgRequest(this).In(notice) is { } prices)
            SetRule(prices);
    }

    void OnAmountChosen(int amount)
    {
        // The hint for the amount is set first, because ExchangeCalculation may replace it with
        // one about missing coins.
        tip.Text = amount == 1 ? StrUtil.GetStr("至少兑换1积分")
            : amount == rule?.max_exchange_score ? StrUtil.GetStr("一次最多兑换{0}积分", amount)
            : "";
        ExchangeCalculation();
    }

    /// <summary>Shows coins and cost. An amount that the coins do not cover drops to what they do.</summary>
    void ExchangeCalculation()
    {
        Root.Child<IconText>("QivMoney").Text = StringHelper.FormatMoneyWithSuffix(Coins);
        // Disabled up front, so that the early return without prices leaves nothing to buy.
        ok.IsEnabled = false;
        if (rule is null)
            return;
        var price = QivExchangeController.ScoreUnitPrice(rule);
        if (Coins < price * number.Value)
        {
            // Integer division drops the rest. With 250 coins, a price of 100 and 5 points chosen,
            // 250 is less than 500, so the amount drops to 2 and the cost to 200.
            var covered = (int)(Coins / price);
            tip.Text = covered < 1 ? StrUtil.GetStr("墨币不足") : StrUtil.GetStr("剩余墨币可兑换{0}分", covered);
            number.Value = covered;
        }
        ok.Content = StrUtil.GetStr("花费{0}墨币兑换", StringHelper.FormatMoneyWithSuffix(price * number.Value));
        ok.IsEnabled = !isExchanging && Coins >= price * number.Value;
    }

    async void Exchange()
    {
        (isExchanging, ok.IsEnabled) = (true, false);
        // The exchange runs on the session's controller, not on this sheet, so closing the sheet
        // doesn't take its owner away.
        var hasSucceeded = await QivExchangeController.Inst.Exchange(number.Value).For(this);
        // Reset before ExchangeCalculation, which would otherwise leave the button disabled after
        // a failure.
        isExchanging = false;
        if (hasSucceeded)
            Close();
        else
            ExchangeCalculation();
    }
}
