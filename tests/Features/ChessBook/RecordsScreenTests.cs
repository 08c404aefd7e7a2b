using Avalonia.Input.Platform;
using Mochuan.Client.Features.ChessBook;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.Analysis;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;

namespace Mochuan.Tests.Features.ChessBook;

public sealed class RecordsScreenTests : ClientTests
{
    const int NineLines = 0;

    TestClient client = null!;

    int Round => client.In(() => GoNotationController.Instance!.CurRoundNumInt);

    [AvaloniaFact]
    public void A_game_is_played_replayed_judged_shared_and_found_in_the_list()
    {
        Server.House.CreatePlayer = _ => new AlongTheTop();
        client = SignIn("青山");
        Server.Context.Coach.GrantTrial(client.Uid, againstAi: true);
        OpenRecordsTab();
        client.Until(() => client.Shows("暂无棋谱"));
        client.In(SceneBottomFunctionHandler.GoPlayButtonClickHandler);
        PlayAgainstTheAi(client, NineLines);
        for (var column = 2; column < 5; column++)
        {
            client.Until(() => client.FindAll<Border>("LeftTurn").Any());
            ClickPoint(4, column);
            Clock.Jump(0.5);
            client.Until(() => client.Find<TextBlock>("CurRound").Text == $"{2 * column - 2}");
        }
        Assert.Contains("对局进行中", SharedPage());
        client.Click("ResignBtn");
        client.Click("sure");

        client.Until(() => client.Screen == SceneType.GameEndScene);
        client.Click("ChessButton");
        client.Until(() => client.Screen == SceneType.RecordScene);
        Assert.Equal("青山", client.Find<TextBlock>("BlackUserName").Text);
        client.In(() => GoNotationController.Instance!.Try.GoTo(6));
        client.Click("BackChessBtn");
        Assert.Equal(5, Round);
        ClickPoint(6, 6);
        client.Until(() => client.In(() => GoNotationController.Instance!.Try.isTry));
        client.Click("PosjudgementBtn");
        client.Until(() => client.FindAll<TextBlock>("FormChessLead").Any());
        Assert.Contains("白胜", SharedPage());

        client.Click("BackBtn");
        client.In(SceneBottomFunctionHandler.ChessClickHandler);
        client.Until(() => client.FindAll<Button>("record").Any());
        Assert.Equal(("青山", ResultSeal.Kind.Loss), (client.Find<TextBlock>("nameLeft").Text, client.Find<ResultSeal>("result").Result));
        client.Click("record");
        client.Until(() => client.Screen == SceneType.RecordScene);
        client.Click("BackBtn");
        client.Until(() => client.Screen == SceneType.ChessBookListScene);
    }

    [AvaloniaFact]
    public void Five_thousand_records_page_to_their_end_and_only_the_rows_in_sight_are_built()
    {
        const int Count = 5000;
        client = SignIn("青山");
        var (practice, uid) = (Server.Context, client.Uid);
        var game = practice.PlayedGames.Find(1)! with { Black = uid };
        practice.Database.Transact(() =>
        {
            for (var added = 0; added < Count; added++)
                practice.PlayedGames.Add(game with { Id = practice.PlayedGames.NewId() });
        });
        OpenRecordsTab();
        var books = client.In(() => NewChessBookListModel.Inst.GetChessList(uid, ClickType.myzhannei));
        client.Until(() => books.IsLoaded);
        Assert.Equal(ChessList.PAGECOUNT, books.Books.Count);
        var list = client.Find<PagedList>("n33");
        client.Until(() =>
        {
            client.In(() => list.Offset = 1e9);
            return !books.HasMore;
        });
        Assert.Equal((Count, Count), (books.Books.Count, books.Books.DistinctBy(book => book._id).Count()));
        Assert.InRange(client.FindAll<Button>("record").Count(), 1, 20);
    }

    [AvaloniaFact]
    public void Of_two_quick_choices_the_last_opens_and_back_leads_to_the_other_users_list()
    {
        client = SignIn("青山");
        var player = (uint)Server.Context.PlayedGames.Find(1)!.Black;
        client.In(() => NewChessBookListView.ShowNewChessBookListView(new User { uid = player, userName = "寒山", country = 86 }));
        client.Until(() => client.FindAll<Button>("record").Any());
        var books = client.In(() => NewChessBookListModel.Inst.GetChessList(player, ClickType.person2).Books);
        client.In(() =>
        {
            var lists = WindowManger.Inst.Find<OthersChessListView>()!.Lists.Controller;
            lists.Open(books[0]);
            lists.Open(books[^1]);
        });
        client.Until(() => client.Screen == SceneType.RecordScene);
        Assert.Equal((1ul, books[^1].White.Uid), client.In(() => (AppData.Inst.RecordChessID, AppData.Inst.pcChessbookPlayerInfo.whiteUid)));
        client.Click("BackBtn");
        client.Until(() => client.Shows("寒山的棋谱"));
        Assert.Equal(SceneType.MainScene, client.Screen);
    }

    [AvaloniaFact]
    public void A_refused_list_keeps_its_rows_and_the_wheel_at_its_top_reloads_it()
    {
        client = SignIn("青山");
        OpenRecordsTab();
        client.Click(client.Find<RadioButton>("tab3"));
        client.Until(() => client.FindAll<Button>("record").Any());
        var (rows, token) = (client.FindAll<Button>("record").Count(), client.In(() => CorvinCommon.Inst.Sign));

        client.In(() => CorvinCommon.Inst.Sign = "");
        client.TurnWheel(client.Find<PagedList>("n33"), 1);
        client.Until(() => client.Shows("重试"));
        Assert.Equal(rows, client.FindAll<Button>("record").Count());

        client.In(() => CorvinCommon.Inst.Sign = token);
        client.TurnWheel(client.Find<PagedList>("n33"), 1);
        client.Until(() => !client.Shows("重试"));
        Assert.Equal(rows, client.FindAll<Button>("record").Count());
    }

    [AvaloniaFact]
    public void Each_list_of_the_AI_shows_a_bought_record_and_opens_it()
    {
        client = SignIn("青山");
        var uid = client.Uid;
        Server.Context.Wallet.Give(uid, Mochuan.Practice.Money.Asset.AiPoints, 10_000, "test");
        Assert.All(Enum.GetValues<ReviewKind>(), kind => Assert.True(Server.Context.Reviews.TryBuy(uid, 11, kind)));
        foreach (var type in new[] { ChessReportType.FuPan, ChessReportType.FuPanPro, ChessReportType.AllJingJie, ChessReportType.JingJie })
        {
            client.In(AppUIManager.Inst.CloseAllWindow);
            client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new ChessReportView(type)));
            client.Until(() => client.FindAll<Button>("record").Any());
        }
        client.Click("record");
        client.Until(() => client.Screen == SceneType.RecordScene);
        Assert.Equal((11ul, ChessReportType.JingJie), client.In(() => (AppData.Inst.RecordChessID, AppData.Inst.ReportRoomType)));
    }

    void OpenRecordsTab() => client.Click(client.Find<Control>("tab2"));

    /// <summary>Shares what is shown, and reads the page behind the copied link.</summary>
    string SharedPage()
    {
        var clipboard = TopLevel.GetTopLevel(client.Find<Button>("ShareBtn"))!.Clipboard!;
        client.Click("ShareBtn");
        client.Click("PLButton");
        client.Until(() => client.Shows("链接已复制"));
        using var http = new HttpClient();
        var page = http.GetStringAsync(clipboard.TryGetTextAsync().Result);
        client.Until(() => page.IsCompleted);
        return page.Result;
    }

    void ClickPoint(int row, int column) => client.ClickPoint(client.Find<RezovEvBoard>("MainBoard"), 9, row, column);

    sealed class AlongTheTop : IGoPlayer
    {
        public Task<Mochuan.Practice.Engine.Choice> Choose(Match match, CancellationToken cancel) =>
            Task.FromResult(new Mochuan.Practice.Engine.Choice(match.Moves.Count, 1));
    }
}
