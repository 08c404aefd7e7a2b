using lottery_svr;
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The prize wheel. Each kind of gem has its own eight prizes; the server decides which is won.</summary>
public sealed class LotteryView : FGUIWindowBaseView
{
    const double SecondsUntilPrize = 0.5;
    const int NoSlot = -1;

    GetLotteryPageResponse page = new();
    UserMedalAward? chosen;
    LotteryWheel wheel = null!;

    /// <summary>From the press of the button until the prize is shown.</summary>
    bool isDrawing;

    /// <summary>Shows what was won; null while there is nothing to show. The wheel is on its way to it.</summary>
    Action? prize;

    /// <summary>What the service has told while the wheel turns: it would give the prize away.</summary>
    Action? news;

    public Action? OnClosed { get; init; }

    protected override string TemplateAddress => "ui://Lottery/LotteryPage";

    public void SetLotteryPage(GetLotteryPageResponse reply)
    {
        page = reply;
        SetQivMoney(reply.jackpot);
        SetLotterMessage(StrUtil.GetStr(reply.recent_big_award ?? ""));
        var kinds = reply.medal_award_list;
        Root.Child<ListNotice>("notice").Clear();
        Root.Child<Control>("page").IsVisible = true;
        Choose(kinds.Find(kind => kind.medal_info?.id == chosen?.medal_info?.id) ?? kinds.Find(kind => kind.medal_info?.count > 0) ?? kinds.FirstOrDefault());
    }

    public void SetQivMoney(long? jackpot) => Tell("qivMoney", StringHelper.FormatMoneyWithComma(jackpot ?? 0));

    public void SetLotterMessage(string? line) => Tell("LotterMessage", line);

    public void OnGetLotteryUserMedals(List<LottoMedalType> medals)
    {
        foreach (var medal in medals)
            page.medal_award_list.Find(kind => kind.medal_info?.id == medal.id)?.medal_info?.count = medal.qty;
        ShowGems();
    }

    /// <summary>Nobody has to wait for the wheel.</summary>
    public override void Back()
    {
        Close();
        ShowPrize();
    }

    protected override void Bind(Template root)
    {
        wheel = Object.Add(new LotteryWheel(Highlight));
        root.OnClick("back", Back);
        root.OnClick("lotteryStart", OnLotteryStartClick);
        root.OnClick("rankButton", () => AppUIManager.Inst.OpenFGUIByWindow(new LotteryRankView()));
        root.OnClick("DetailButton", () => OpenPage(page.medal_history_url, fullScreen: false));
        root.OnClick("RuleButton", () => OpenPage(page.rule_url, fullScreen: true));
        root.Child<ListNotice>("notice").Retry += GetLotteryPage;
        // A membership unlocks prizes.
        this.Listen(eEventType.Pay_BuyResponse, _ => GetLotteryPage());
    }

    protected override void OnStarted() => GetLotteryPage();

    protected override void OnDestroyed() => OnClosed?.Invoke();

    static void OpenPage(string? address, bool fullScreen)
    {
        if (!string.IsNullOrEmpty(address))
            UNIWebView.OpenUrl(address, fullScreen);
    }

    static void OnAwardClick(AwardInfo prize)
    {
        if (prize is not { is_award_locked: true, click_member_type: 1 or 2 })
            return;
        var (text, button) = User.IsMember
            ? ("升级会员可提升高额墨币奖励的获得概率，具体概率请查看活动规则", "升级会员")
            : ("开通会员可提升高额墨币奖励的获得概率，具体概率请查看活动规则", "了解会员");
        NewAlert.Confirm(
            StrUtil.GetStr(text), () => ShopHelp.OpenVipOfType(prize.click_member_type, VipOpenFrom.Lottery),
            OkBtnText: StrUtil.GetStr(button), CancelBtnText: StrUtil.GetStr("我知道了"));
    }

    async void GetLotteryPage()
    {
        var question = LotteryService.GetLotteryPage(this);
        var reply = chosen is null ? await question.In(Root.Child<ListNotice>("notice")) : (await question.Quietly()).Reply;
        if (reply is not null && !isDrawing)
            SetLotteryPage(reply);
    }

    void Tell(string place, string? line)
    {
        if (isDrawing)
            news += () => Root.Say(place, line);
        else
            Root.Say(place, line);
    }

    void EndDraw()
    {
        isDrawing = false;
        news?.Invoke();
        news = null;
    }

    Template Slot(int place) => Root.Child<Template>($"Award{place}");

    void Choose(UserMedalAward? kind)
    {
        chosen = kind;
        ShowGems();
        foreach (var (place, prize) in (kind?.award_list ?? []).Take(LotteryWheel.Slots).Index())
        {
            var slot = Slot(place);
            slot.Child<Picture>("AwardImage").Address = page.image_cdn_host + prize.award_image_name;
            slot.Say("name", prize.name);
            slot.Child<Control>("lock").IsVisible = prize.is_award_locked == true;
            slot.Child<Control>("stars").IsVisible = prize.is_sfx == true;
            slot.OnClick("slot", () => OnAwardClick(prize));
        }
    }

    void ShowGems() => Root.Child<ItemsControl>("gemList").RefillRows(page.medal_award_list, "ui://Lottery/LotteryGem", (gem, kind) =>
    {
        gem.Child<Picture>("icon").Address = page.image_cdn_host + kind.medal_info?.medal_image_name;
        gem.Say("title", StrUtil.GetStr(kind.medal_info?.name ?? ""));
        gem.Say("LotteryTypeNumber", $"x{kind.medal_info?.count ?? 0}");
        gem.Pages("chosen").Page = kind == chosen ? 1 : 0;
        gem.OnClick("gem", () => Choose(isDrawing ? chosen : kind));
    });

    void Highlight(int lit)
    {
        for (var place = 0; place < LotteryWheel.Slots; place++)
            Slot(place).Child<Button>("slot").Classes.Set("ready", place == lit);
    }

    async void OnLotteryStartClick()
    {
        if (isDrawing || chosen is not { medal_info: { } medal, award_list: var prizes })
            return;
        if (medal.count is not > 0)
        {
            Tips.Show(StrUtil.GetStr("当前宝石不足"));
            return;
        }
        isDrawing = true;
        if (await LotteryService.DoLottery(UserSession.Current, medal.id ?? 0) is not { Reply: { award_info: { } won } reply })
        {
            EndDraw();
            GetLotteryPage();
            return;
        }
        var place = prizes.FindIndex(listed => listed.id == won.id);
        prize = () => ShowPrize(won.display_name ?? "", prizes.ElementAtOrDefault(place), reply.is_big_award == true);
        if (IsGone)
        {
            ShowPrize();
            return;
        }
        medal.count = reply.medal_info?.count ?? medal.count;
        ShowGems();
        wheel.Turn(Math.Clamp(place, 0, LotteryWheel.Slots - 1), () => Delay(SecondsUntilPrize, () =>
        {
            EndDraw();
            Highlight(NoSlot);
            ShowPrize();
        }));
    }

    void ShowPrize()
    {
        prize?.Invoke();
        prize = null;
        UserInfoData.Inst.UpdateSelfInfo();
    }

    void ShowPrize(string words, AwardInfo? listed, bool isBig)
    {
        var picture = listed is null ? Award.CoinsPicture : page.image_cdn_host + listed.award_tip_image_name;
        if (isBig && listed is not null)
            AppUIManager.Inst.OpenFGUIByWindow(new BigPrizeView(words, picture, page.image_cdn_host + listed.award_tip2_image_name));
        else
            AwardView.Show(Award.Told(words, picture));
    }
}
