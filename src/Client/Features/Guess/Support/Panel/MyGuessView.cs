namespace Mochuan.Client.Features.Guess;

/// <summary>The user's supports in games that are still running, and below them the earlier ones with what they brought.</summary>
public sealed class MyGuessView : SheetView
{
    PagedList list = null!;

    /// <summary>The pages of the history that have come.</summary>
    int pages;

    protected override string TemplateAddress => "ui://QivGuess/MyGuess";

    static MyGuessListDataManager Supports => MyGuessListDataManager.Inst;

    public void Show(IEnumerable<GuessDetailData> supports, bool hasMore = false) =>
        list.ShowRows(supports.ToList(), "ui://QivGuess/MyGuessRow", ShowSupport, hasMore);

    protected override void BindSheet(Template root)
    {
        list = root.Child<PagedList>("Supports");
        list.MoreWanted += Request;
        list.ShowLoading();
        Request();
    }

    static void ShowSupport(Template row, GuessDetailData support)
    {
        row.Child<Stone>("Side").Color = support.supportblack ? 1 : 2;
        row.Say("Backed", support.supportblack ? support.blackname : support.whitename);
        row.Say("Game", StringHelper.Dotted(StrUtil.GetStr("区间{0}", support.stage + 1), $"{support.whitename} VS {support.blackname}"));
        row.Child<IconText>("Amount").Text = GuessData.getwan(support.betAmount);
        row.Pages("Won").Page = support is { result: ResultType.BlackWin or ResultType.WhiteWin, winAmount: > 0 } ? 1 : 0;
        row.Say("Outcome", support switch
        {
            { result: ResultType.GameNotOver } => StrUtil.GetStr("进行中"),
            { result: ResultType.Tie } => StrUtil.GetStr("已退还"),
            { winAmount: > 0 } => StrUtil.GetStr("赢得{0}", GuessData.getwan(support.winAmount)),
            _ => StrUtil.GetStr("未猜中"),
        });
    }

    async void Request()
    {
        var isAnswered = true;
        if (pages == 0)
        {
            Supports.ClearGuessList();
            var (askedNewer, askedOlder) = (LiveSupportCommand.FetchUserUnderwaySupport(this).Quietly(), BetCommands.requestMyRoomBetInfo(this).Quietly());
            var (newer, older) = ((await askedNewer).Reply, (await askedOlder).Reply);
            if (newer is not null)
                Supports.AddSupportSvrGuessList(newer);
            if (older is not null)
                Supports.Leagcy_AddCurrentGuessData(older);
            isAnswered = newer is not null && older is not null;
        }

        var uid = UserInfoData.Inst.Self.uid.ToString(CultureInfo.InvariantCulture);
        var text = isAnswered ? await CGIMaker.WWWMyBetHistoryRequest(uid, pages + 1).For(this) : "";
        var earlier = CGIMaker.ParseMyBetHistoryResponse(text);
        foreach (var entry in earlier)
            Supports.AddHistoryGuessData(GuessDetailData.Of(entry));
        Show(Supports.CurrentGuessList.Concat(Supports.HistoryGuessList), hasMore: earlier.Length > 0);
        if (text == "")
            list.ShowNoAnswer();
        else
            pages++;
    }
}
