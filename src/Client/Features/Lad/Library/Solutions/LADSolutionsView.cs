using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>The user's own request for a solution: its position, and the lines that others propose, to be looked at and paid for.</summary>
sealed class LADSolutionsView(Component owner, Template screen, OpenAPSQuestionRsp request, LADRoom position)
{
    const long Thanks = 1000;

    /// <summary>The proposal that is on the board.</summary>
    PSQuestionRewardShareAnswerItem? shown;

    public void Show()
    {
        screen.OnClick("ShareBtn", () => SharePicBGView.Open(LADMake.Of(request.item)));
        Draw(position);
    }

    void Draw(LADRoom room)
    {
        LADView.Draw(screen.Child<ShareBoard>("position"), room);
        ShowRows();
    }

    void ShowRows() => screen.Child<PagedList>("solutions").ShowRows(request.a_items.Index(), LADReMeItemView.Address, (row, entry) =>
    {
        var answer = entry.Item;
        LADReMeItemView.ShowItemInfo(row, answer.player_info ?? new(), answer.answer_timestamp ?? 0, entry.Index);
        row.SetGObjectVisble("Ranking", false);
        row.Child<Panel>("solution").IsVisible = true;
        row.Child<Button>("LineBtn").Classes.Set("primary", answer == shown);
        row.OnClick("LineBtn", () => ShowLine(answer));
        var (pay, isPaid) = (row.Child<Button>("PayBtn"), answer.reward_money > 0);
        (pay.Content, pay.IsEnabled) = (StrUtil.GetStr(isPaid ? "已答谢" : "答谢"), !isPaid);
        row.OnClick("PayBtn", () =>
            NewAlert.Confirm(StrUtil.GetStr("确定用{0}墨币答谢{1}吗？", Thanks, answer.player_info?.nickname ?? ""), () => Pay(answer)).DefaultToCancel());
    });

    void ShowLine(PSQuestionRewardShareAnswerItem answer)
    {
        var line = answer == shown ? null : LADView.Read(ProblemText.Of(answer.sgf_data), crops: false);
        if (line?.GetAllPath() is [var moves, ..])
            line.SwitchToBranch(moves);
        shown = line is null ? null : answer;
        Draw(line ?? position);
    }

    async void Pay(PSQuestionRewardShareAnswerItem answer)
    {
        if (await LADCommands.PSRewardOneAnswererReq(owner, answer, Thanks) is not { Code: 0 })
            return;
        answer.reward_money = Thanks;
        ShowRows();
    }
}
