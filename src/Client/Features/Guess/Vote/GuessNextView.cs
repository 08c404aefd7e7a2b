using Mochuan.Client.Features.Shop;
using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>The panel below the board of a vote room: the question, the letters with their voters, the box and the stakes.</summary>
public sealed class GuessNextView(Template panel) : Component
{
    const int DetailsTab = 1;
    const double SecondsUntilRuleTip = 2, RuleTipSeconds = 4, StakeTipSeconds = 5;

    readonly GuessNextHandController votes = GuessNextHandController.Inst;
    Choice tabs = null!;

    /// <summary>A room that is fetched anew replays many rounds within a frame; only the last one is asked about.</summary>
    bool needsInfo = true;

    public event Action? TabChanged;

    /// <summary>The room's chat shows through the panel in place of the voters.</summary>
    public bool ShowsChat => tabs.Page != DetailsTab;

    GuessNextHandModel Model => votes.Model;

    /// <summary>The letters on the board, while they can be voted for.</summary>
    public IEnumerable<BoardCell> Marks => Model is { VoteOverWarn: false, pointList.Count: > 1 }
        ? Model.pointList.Zip(GuessNextHandModel.Letters, (point, letter) => new BoardCell
        {
            x = point.x ?? 0,
            y = point.y ?? 0,
            referencePointType = ReferencePointType.RPT_String,
            referenceValue = $"{letter}",
        })
        : [];

    protected override void OnCreated()
    {
        tabs = new Choice(panel.Child<StackPanel>("VoteTabs"), () =>
        {
            UpdateUI();
            TabChanged?.Invoke();
        })
        { Page = DetailsTab };
        foreach (var (place, letter) in GuessNextHandModel.Letters.Index())
            OnTap($"Chose{letter}", () => votes.Taps.Choose(place + 1));
        foreach (var stake in VoteTaps.Stakes)
        {
            panel.Child<IconText>($"stake{stake}").Text = StrUtil.GetStr("{0}两", stake);
            OnTap($"addTicket{stake}", () => votes.Taps.Tap(stake));
        }
        panel.OnClick("rule", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.GuessNextRuleWebUrl, fullScreen: true));
        panel.OnClick("moneyButton", ShopHelp.OfferCoins);
        this.Listen(eEventType.GRANDSTAND_CREATE_NEW_LIVE_GAME, _ => needsInfo = true);
        Delay(SecondsUntilRuleTip, () => TipOnce("GuessNextRuleTips", StrUtil.GetStr("猜中实战的下一手赢元宝，连续答对可升级宝箱"), RuleTipSeconds));
        votes.Watch(this, UpdateUI);
    }

    protected override void OnLateUpdate()
    {
        if (needsInfo)
            votes.FetchInfo();
        needsInfo = false;
        ShowCountdownAndCoins();
    }

    /// <summary>Who leaves the room has still meant the taps.</summary>
    protected override void OnDisabled()
    {
        votes.Taps.Send();
        votes.Taps.Drop();
    }

    void TipOnce(string preference, string text, double seconds)
    {
        if (World.Preferences.Once(preference))
            GuessNextHandController.Tell(text, seconds);
    }

    void OnTap(string button, Action action) => panel.OnClick(button, () =>
    {
        GuessNextHandController.PlaySound(GameResPath.Paopao);
        TipOnce("GuessNextTip", StrUtil.GetStr("点一下选中数额，再点即投出，连点可叠加"), StakeTipSeconds);
        action();
    });

    void UpdateUI()
    {
        panel.Pages("Tab").Page = tabs.Page;
        panel.Pages("AnswerType").Page = Model.answerCount == 2 ? 0 : 1;
        ShowQuestion();
        foreach (var (place, letter) in GuessNextHandModel.Letters.Index())
            ShowChoice(place + 1, letter, Model.Tallies[place]);
        foreach (var stake in VoteTaps.Stakes)
        {
            var button = panel.Child<Button>($"addTicket{stake}");
            button.IsEnabled = Model is { IsOpen: true, suplusCount: > 0 };
            button.Classes.Set("primary", button.IsEnabled && stake == votes.Taps.ArmedStake);
            panel.Child<IconText>($"price{stake}").Text = StringHelper.FormatMoneyWithSuffix(Model.Price(stake));
        }
        var box = TreasureBox.Of(Model.Box.treasure_box_type);
        panel.Child<Picture>("box").Address = box.Picture;
        panel.Say("boxName", StrUtil.GetStr(box.Name));
        panel.Child<IconText>("tael").Text = StrUtil.GetStr("{0} 两", StringHelper.Either(Model.Box.field_ticket_str, "0"));
        ShowCombo(votes.Taps.Waiting);
        ShowCountdownAndCoins();
    }

    void ShowQuestion()
    {
        var config = Model.voteCfg ?? new();
        panel.Child<Label>("QuestionNumber").Content = StrUtil.GetStr("{0}/{1} 题", config.current_round_number ?? 0, config.field_round_count ?? 0);
        panel.Say("QuestionText", StrUtil.GetStr(config.question ?? ""));
        panel.Pages("AnswerResult").Page = Model.Answer is null ? 0 : 1;
        var (letter, isWin) = (GuessNextHandModel.Letter(Model.Answer?.right_choice), Model.Result?.is_win == true);
        panel.Child<RichText>("ChoseOK").Markup = Model.Result is null
            ? StrUtil.GetStr("答案: {0}", letter)
            : StrUtil.GetStr(
                "答案: {0}{1}[img]ui://Grandstand/{2}[/img]", letter, $" {StrUtil.GetStr(isWin ? "答对了" : "答错了")} ", isWin ? "GuessNextOk" : "GuessNextError");
        panel.Say("GuessNextAddYuanbao", isWin ? "+" + StrUtil.GetStr("{0}两", StringHelper.Either(Model.Result!.win_ticket_str, "0")) : "");
    }

    void ShowChoice(int choice, char letter, VoteTally tally)
    {
        var button = panel.Child<RadioButton>($"Chose{letter}");
        button.IsChecked = choice == Model.currentChose;
        button.IsEnabled = Model.IsOpen && (Model.actualSelectIndex == 0 || Model.actualSelectIndex == choice);
        panel.Say($"count{letter}", StrUtil.GetStr("{0}两", tally.Summary.vote_total_ticket ?? 0));

        var (column, voters) = (panel.Child<Template>($"Details{letter}"), tally.InDisplayOrder(Self.uid));
        column.Pages("Chosen").Page = choice == Model.currentChose ? 1 : 0;
        column.Say("share", $"{tally.Summary.vote_total_ticket_percent ?? 0}%");
        column.Child<ProgressBar>("bar").Value = tally.Summary.vote_total_ticket_percent ?? 0;
        column.Child<IconText>("people").Text = $"{voters.Count}";
        column.Child<ItemsControl>("voters").RefillRows(voters, "ui://Grandstand/VoterRow", ShowVoter);
    }

    static void ShowVoter(Template row, UserVoteItem vote)
    {
        row.Pages("mySelf").Page = vote.uid == Self.uid ? 1 : 0;
        row.Say("name", UserInfoHelp.GetReadableName(vote.nickname ?? "", vote.englishname ?? ""));
        row.Say("number", StrUtil.GetStr("{0}两", vote.ticket ?? 0));
    }

    void ShowCombo(VoteTaps.Combo? combo)
    {
        panel.SetGObjectVisble("GuessNextSlot", combo is not null);
        if (combo is null)
            return;
        panel.Child<Picture>("slotAvatar").Address = LoginCommonHelp.GetAvatarUrl(Self);
        panel.Say("slotDesc", StrUtil.GetStr("出{0}两元宝选{1}", combo.Tickets, GuessNextHandModel.Letter(combo.Choice)));
        panel.Say("slotCount", $"×{combo.Count}");
    }

    void ShowCountdownAndCoins()
    {
        var (countdown, seconds) = (panel.Child<IconText>("voteCountdown"), (int)Math.Ceiling(Model.WaitEnd - World.Time));
        countdown.IsVisible = seconds > 0 && Model.Answer is null;
        countdown.Text = countdown.IsVisible ? StrUtil.GetStr("{0}s", seconds) : "";
        panel.Child<IconText>("money").Text = GuessData.getwan(Self.qivMoney);
    }
}
