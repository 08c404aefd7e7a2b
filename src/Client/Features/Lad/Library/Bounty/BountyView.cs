using Mochuan.Client.Features.Guess;
using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>Sets a bounty with chips and a slider. Only confirming changes the opener's.</summary>
public sealed class BountyView(Bounty bounty, Action confirmed) : SheetView
{
    const int SliderSteps = 100;

    static readonly long[] Chips = [1000, 10_000, 100_000, 1_000_000, 10_000_000, 100_000_000];

    readonly Bounty draft = bounty with { };
    StepSlider slider = null!;

    protected override string TemplateAddress => "ui://LADLibrary/Reward";

    static long Balance => UserInfoData.Inst.Self.qivMoney;

    protected override void BindSheet(Template root)
    {
        foreach (var tier in Ques_lib_cfg.Inst.rewardcfgList)
        {
            var choice = new RadioButton { Name = "people", Classes = { "option" }, Content = $"{tier.personcount}", IsChecked = tier.personcount == draft.People };
            choice.Click += (_, _) => onRewardPeoChange(tier);
            root.Child<Panel>("RewardNum").Children.Add(choice);
        }
        foreach (var coins in Chips)
        {
            var chip = new Button { Name = "chip", Content = "+" + StringHelper.InUnits(coins, 0) };
            chip.Click += (_, _) => Add(coins);
            root.Child<Panel>("chips").Children.Add(chip);
        }
        slider = root.Child<StepSlider>("slider");
        slider.Moved += SliderChange;
        root.OnClick("jia", OpenShop);
        root.OnClick("surBtn", Confirm);
        UserInfoData.Inst.Watch(this, Refresh);
    }

    static void OpenShop() => Entrances.Open.Shop();

    void onRewardPeoChange(Rewardcfg tier)
    {
        (draft.People, draft.GuessNum) = (tier.personcount ?? 0, 0);
        Add(tier.money ?? 0);
    }

    void Add(long coins)
    {
        if (Balance < Bounty.SmallestChip)
            NewAlert.Confirm(StrUtil.GetStr("墨币提示不足1000，是否充值"), OpenShop);
        else
            AllCoins.Ask(draft.GuessNum + coins, () =>
            {
                draft.Add(coins, Balance);
                Refresh();
            });
        Refresh();
    }

    void SliderChange(int step)
    {
        draft.Set(Balance * step / SliderSteps, Balance);
        if (XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(GameResPath.Support);
        Refresh();
    }

    void Refresh()
    {
        Root.Child<IconText>("jibinum").Text = StringHelper.InUnits(Balance, 1);
        Root.Say("num", StringHelper.InUnits(draft.GuessNum, 1));
        Root.Say("serverMoney", GuessData.Inst.ServerMoneys.Count == 0 ? "" : StrUtil.GetStr("服务费+{0}", StringHelper.InUnits(draft.ServerMoney, 0)));
        Root.Child<TextBlock>("tip").Opacity = draft.GuessNum < Bounty.SmallestChip ? 1 : 0;
        slider.Show(Balance > 0 ? Math.Round((double)SliderSteps * draft.GuessNum / Balance) : 0, SliderSteps);
    }

    void Confirm()
    {
        if (draft.People == 0 || draft.GuessNum < draft.People)
        {
            NewAlert.ShowAlert(StrUtil.GetStr(draft.People == 0 ? "请选择悬赏人数" : "请设置悬赏金额"), AlertType.Ok);
            return;
        }
        (bounty.People, bounty.GuessNum) = (draft.People, draft.GuessNum);
        Close();
        confirmed();
    }
}
