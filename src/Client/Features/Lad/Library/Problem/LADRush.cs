using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>A problem of a level's tower: solved against the clock, with a paid answer, its neighbours and bounties.</summary>
public sealed class LADRush(LADData problem) : LADSolving
{
    readonly Bounty bounty = new();
    MoveSlider slider = null!;
    bool isGameGoingOn = true;
    int timeSpend;

    public override LADstatus Mode => LADstatus.Rush;

    protected override string Title => StringHelper.Dotted(StrUtil.GetStr("闯关"), StrUtil.GetStr("第【 {0} 】题", problem.Number));

    protected override bool isGameTimeOut => SecondsLeft == 0;

    static LADDataList Tower => LADDataList.Inst;

    int SecondsLeft => Math.Max(0, (Tower.Level.cost_time ?? 0) - timeSpend);

    public override void Back() => LADListView.Open(LADListstatus.RushList);

    public void ShowAnswer()
    {
        Room.GetCorrectPath();
        Show(State.Answer);
        StepTo(ShownMove);
        slider.Focus();
    }

    protected override void Bind()
    {
        base.Bind();
        AppData.Inst.RushChooseNum = problem.ques_id;
        slider = Foot.Child<MoveSlider>("slider");
        slider.Moved += StepTo;
        Foot.OnClick("backward", () => StepTo(ShownMove - 1));
        Foot.OnClick("forward", () => StepTo(ShownMove + 1));
        Foot.OnClick("LastBtn", Previous);
        Foot.OnClick("NextBtn", Next);
        Foot.OnClick("AnswerBtn", AskForAnswer);
        Foot.OnClick("RewardBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new LADRewardMessageView(problem.ques_id)));
        View.Frame.OnClick("Share", () => AppUIManager.Inst.OpenFGUIByWindow(new BountyView(bounty, OfferBounty)));
        ShowTime();
        Repeat(1, 1, () =>
        {
            timeSpend += isGameGoingOn ? 1 : 0;
            ShowTime();
        });
        LADCommands.BeginAnswerReq(problem.ques_id);
        CountAnswerers();
    }

    /// <summary>The time spent stays spent.</summary>
    protected override void Restart()
    {
        isGameGoingOn = true;
        base.Restart();
    }

    /// <summary>Whoever solves a problem for the first time wins the bounties on it. Their authors and who has bought the answer get none.</summary>
    protected override async void Report(int stars)
    {
        if (stars != Failed)
        {
            isGameGoingOn = false;
            Tower.Solve(problem, stars);
        }
        var answer = await LADCommands.SubmitAnswerReq(UserSession.Current, problem.ques_id, stars).Quietly();
        if (stars != Failed && answer.Code != 0)
            Tips.Show(StrUtil.GetStr("第{0}题的成绩未能保存，请稍后重做", problem.Number));
        if (answer.Reply?.reward_money is > 0 and var coins)
            AwardView.Show(Award.Coins(coins));
    }

    static void Confirm(string question, Action spend) => NewAlert.Confirm(question, spend).DefaultToCancel();

    void ShowTime() => View.Frame.Say("TimeLabel", SecondsLeft.ToString(CultureInfo.InvariantCulture));

    void StepTo(int move)
    {
        GoToMove(move);
        slider.Show(ShownMove, Room.m_editBranch.size);
        Foot.Say("comment", StrUtil.GetStrVariable(ProblemText.Said(Room.m_editBranch[ShownMove - 1])));
    }

    void Previous()
    {
        if (problem.Number == 1)
            NewAlert.ShowAlert(StrUtil.GetStr("当前已是第一题"), AlertType.Ok);
        else
            UpdownQuesReq(-1);
    }

    void Next()
    {
        if (problem.stars <= 0 && problem.ques_id >= Tower.progress)
            NewAlert.ShowAlert(StrUtil.GetStr("答对此题才可以查看下一题"), AlertType.Ok);
        else if (problem.Number == Tower.Level.total)
            NewAlert.ShowAlert(StrUtil.GetStr("当前已是最后一题"), AlertType.Ok);
        else
            UpdownQuesReq(1);
    }

    /// <summary>The problem changes only with the reply, so that stars never go to another one.</summary>
    async void UpdownQuesReq(int direction)
    {
        if (await LADCommands.UpdownQuesReq(this, problem.ques_id, direction) is not { Reply: { } reply })
            return;
        var id = reply.ques_id ?? 0;
        Tower.LADList.TryAdd(id, new(id, reply.content ?? "") { KnowsAnswer = reply.knows_answer == true });
        LADView.OpenRush(Tower.LADList[id]);
    }

    void AskForAnswer()
    {
        if (problem.KnowsAnswer)
            ShowAnswer();
        else
            Confirm(StrUtil.GetStr("确定消耗{0}墨币查看答案吗？", Tower.Level.money ?? 0), BuyAnswer);
    }

    async void BuyAnswer()
    {
        if (await LADCommands.SeeAnswerReq(this, problem.ques_id) is not { Code: 0 })
            return;
        problem.KnowsAnswer = true;
        Tips.Show(StrUtil.GetStr("扣除墨币成功"));
        ShowAnswer();
    }

    async void CountAnswerers()
    {
        if (await LADCommands.OpenAQBQuestionReq(this, problem.ques_id).Quietly() is not { Reply.a_items.Count: var count })
            return;
        Foot.Child<IconText>("RewardLabel").Text = StrUtil.GetStr("悬赏答题：{0}人", count);
        Foot.SetGObjectVisble("RewardBtn", count > 0);
    }

    /// <summary>The sheet that opens has the only link to the bounty, so it comes even when the problem was left.</summary>
    void OfferBounty() => Confirm(StrUtil.GetStr("确定消耗{0}墨币悬赏{1}人吗？", StringHelper.FormatMoneyWithComma(bounty.GuessNum), bounty.People), async () =>
    {
        var (people, amount) = (bounty.People, (ulong)bounty.GuessNum);
        if (await LADCommands.LdMakeQBQuestionReq(UserSession.Current, Room, (uint)problem.ques_id, people, amount) is { Reply: { } reply })
            SharePicBGView.Open(new(ShareQuestionType.SQT_QUESTION_BANK_T, reply.item_id ?? 0, problem.content, people, amount));
    });
}
