using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Guess;

/// <summary>Turns taps on the stakes into votes. The first tap arms a stake; further ones add up, and are cast when they have rested.</summary>
public sealed class VoteTaps(GuessNextHandController votes)
{
    /// <summary>Each user of a profile accepts the fee for himself.</summary>
    public static string FeeAccepted => $"votefeetip{UserInfoData.Inst.Self.uid}";

    /// <summary>The tickets of one tap on each stake button.</summary>
    public static readonly int[] Stakes = [1, 10, 100, 1000];

    const double SecondsToRest = 2;

    DelayedCall? resting;
    FGUIWindowBaseView? question;

    /// <summary>Taps that are not cast yet. They belong to the round and the letter of the first one.</summary>
    public sealed record Combo(VoteRound Round, int Choice, int Stake, int Count)
    {
        public long Tickets => (long)Stake * Count;
    }

    /// <summary>One of <see cref="Stakes"/>, or 0 while none is armed.</summary>
    public int ArmedStake { get; private set; }

    public Combo? Waiting { get; private set; }

    GuessNextHandModel Model => votes.Model;

    public void Choose(int choice)
    {
        if (Model.actualSelectIndex == 0 || Model.actualSelectIndex == choice)
            Model.currentChose = choice;
        else
            GuessNextHandController.Tell(StrUtil.GetStr("投票只能选择一方"));
        votes.TellChange();
    }

    public void Tap(int stake)
    {
        if (Model is not { IsOpen: true, Round: { } round })
            return;
        if (stake != ArmedStake)
        {
            Send();
            ArmedStake = stake;
        }
        else if (Model.currentChose == 0)
            GuessNextHandController.Tell(StrUtil.GetStr("请选择要投票的选项"));
        else
            Add(Waiting is { } combo ? combo with { Count = combo.Count + 1 } : new(round, Model.currentChose, stake, 1));
        votes.TellChange();
    }

    /// <summary>Casts what waits, at once.</summary>
    public void Send()
    {
        resting?.Stop();
        if (Waiting is not { } combo)
            return;
        Waiting = null;
        votes.AddVoteTicket(combo.Round, combo.Choice, combo.Tickets, freeVote: false);
        votes.TellChange();
    }

    /// <summary>The round is over: nothing that was begun in it may be spent in another.</summary>
    public void Drop()
    {
        resting?.Stop();
        question?.Close();
        (Waiting, ArmedStake, question) = (null, 0, null);
    }

    void Add(Combo combo)
    {
        var coins = UserInfoData.Inst.Self.qivMoney;
        if (World.Current.Preferences.GetInt(FeeAccepted) != 1)
            AskAboutFee(combo);
        else if (coins < Cost(1) && Model.actualSelectIndex == 0)
            OfferCoins(combo);
        else if (Refusal(combo.Tickets, coins) is { } why)
            GuessNextHandController.Tell(why);
        else
        {
            (Waiting, Model.actualSelectIndex) = (combo, combo.Choice);
            resting?.Stop();
            resting = votes.Delay(SecondsToRest, Send);
        }
    }

    /// <summary>While the fees are not known, the service decides whether the coins suffice for them.</summary>
    long Cost(long tickets) => Model.Price(tickets) + (Model.Fee(tickets) ?? 0);

    string? Refusal(long tickets, long coins) =>
        coins < Cost(tickets) ? StrUtil.GetStr("墨币不足")
        : Model.isSumQuota(tickets) ? StrUtil.GetStr("答题总上限{0}两", Model.voteCfg?.vote_limit?.single_round_max_ticket ?? 0)
        : Model.isQuota(tickets) ? StrUtil.GetStr("单次答题上限{0}两", Model.voteCfg?.vote_limit?.single_max_ticket ?? 0)
        : null;

    void AskAboutFee(Combo combo) => AppUIManager.Inst.OpenFGUIByWindow(
        question = new VoteCommissionView(combo.Tickets, Model.Price(combo.Tickets), Model.Fee(combo.Tickets), () =>
        {
            World.Current.Preferences.SetInt(FeeAccepted, 1);
            Add(combo);
            votes.TellChange();
        }));

    void OfferCoins(Combo combo)
    {
        var mayPlayFree = Model.daily_free_vote_left_num > 0;
        question = NewAlert.ShowAlert(
            StrUtil.GetStr("墨币不足，是否去获得"),
            callBack: answer =>
            {
                if (answer == BaseBox.EnumButtonClick.OK)
                    ShopHelp.OpenShop(0);
                else if (mayPlayFree)
                    votes.AddVoteTicket(combo.Round, combo.Choice, 0, freeVote: true);
            },
            OkBtnText: StrUtil.GetStr("去获得"),
            CancelBtnText: StrUtil.GetStr(mayPlayFree ? "免费玩" : "知道了"));
    }
}
