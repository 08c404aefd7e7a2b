using Mochuan.Client.Features.Play;
using Stone = Mochuan.Client.Ui.Board.Stone;

namespace Mochuan.Client.Features.Guess;

/// <summary>The user's supports in games that are still running, from both servers.</summary>
public sealed class MyGuessView : SheetView
{
    PagedList list = null!;

    protected override string TemplateAddress => "ui://QivGuess/MyGuess";

    public void Show(IEnumerable<GuessDetailData> supports) =>
        list.ShowRows(supports.OrderByDescending(each => each.betTime), "ui://QivGuess/MyGuessRow", (row, each) =>
        {
            row.Child<Stone>("Side").Color = each.supportblack ? 1 : 2;
            row.Say("Backed", each.supportblack ? each.blackname : each.whitename);
            row.Say("Game", $"{StrUtil.GetStr("区间{0}", each.stage + 1)} · {each.whitename} VS {each.blackname}");
            row.Child<IconText>("Amount").Text = GuessData.getwan(each.betAmount);
        });

    protected override void BindSheet(Template root)
    {
        list = root.Child<PagedList>("Supports");
        list.MoreWanted += Request;
        Request();
    }

    async void Request()
    {
        list.ShowLoading();
        var (askedNewer, askedOlder) = (LiveSupportCommand.FetchUserUnderwaySupport(this), BetCommands.requestMyRoomBetInfo(this));
        var newer = await askedNewer is { result: 0 or null } fromManager ? fromManager.support_list : null;
        var older = await askedOlder is { error_code: 0 or null } fromTransit ? fromTransit.bet_info : null;
        Show([
            .. (newer ?? []).Select(GuessDetailData.Of),
            .. (older ?? []).Where(bet => bet.result == GuessDetailData.GameNotOver).Select(GuessDetailData.Of),
        ]);
        if (newer is null || older is null)
            list.ShowNoAnswer();
    }
}
