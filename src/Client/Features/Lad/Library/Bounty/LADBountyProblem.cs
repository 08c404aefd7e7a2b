using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>A problem that another user has sent as a link. The server checks the solution and pays its share of the bounty.</summary>
public sealed class LADBountyProblem(LADMake problem, LdPlayerUser? author, bool isOver) : LADSolving
{
    public override LADstatus Mode => LADstatus.Reward;

    protected override string Title => StrUtil.GetStr("出题人: {0}", author?.nickname ?? "");

    public override void Back() => LADListView.Open(LADListstatus.LadList);

    protected override void Bind()
    {
        base.Bind();
        Foot.Say("bounty", problem.reward_amount == 0 ? ""
            : isOver ? StrUtil.GetStr("悬赏已结束")
            : StringHelper.Dotted(
                StrUtil.GetStr("悬赏{0}墨币", StringHelper.InUnits((long)problem.reward_amount, 1)), StrUtil.GetStr("限{0}人", problem.reward_quorum)));
    }

    /// <summary>What was won is shown even to a user who has left the problem meanwhile.</summary>
    protected override async void Report(int stars)
    {
        if (stars == Failed)
            return;
        var answer = await LADCommands.RSAnswerOneQuestionReq(UserSession.Current, Room, (int)problem.type, (int)problem.item_id).Quietly();
        if (answer.Reply is { reward_money: > 0 and var coins })
            AwardView.Show(Award.Coins(coins));
        else if (answer.Reply is null)
            Tips.Show(answer.Code switch
            {
                null => Tips.NoAnswer,
                (int)ErrCodeID.ECID_DONT_MULTIPLE_ANSWER => StrUtil.GetStr("出题人、答对过或看过答案的人不能领取悬赏"),
                var code => LADCommands.WhyRefused(code),
            });
        else if (problem.reward_amount > 0 && !isOver)
            // Others were faster while the user solved it.
            Tips.Show(StrUtil.GetStr("悬赏已结束"));
    }
}
