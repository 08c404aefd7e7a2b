using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Mochuan.Client.App;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Model;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.Engine;

namespace Mochuan.Tests.Features.Records;

public sealed class ReplayScreenTests : ClientTests
{
    const int AgainstTheAi = 2, NineLines = 0, Black = 1;

    TestClient client = null!;

    RezovEvBoard Board => client.Find<RezovEvBoard>("MainBoard");

    string Round => $"{client.Find<TextBlock>("CurRound").Text} {client.Find<TextBlock>("MoveCount").Text}";

    bool IsJudged => client.FindAll<TextBlock>("FormChessLead").Any();

    [AvaloniaFact]
    public void A_game_is_replayed_from_the_end_screen_shared_and_found_in_the_list()
    {
        PlayAndResign(moves: 3);
        client.Click("ChessButton");
        client.Until(() => client.Screen == SceneType.RecordScene);
        Assert.Equal(("第6手 / 6", "中盘胜"), (Round, client.Find<TextBlock>("resultPoints").Text));

        client.Click("FastForwardBtn");
        client.Press(PhysicalKey.ArrowRight);
        client.TurnWheel(Board, -1);
        Assert.Equal("第3手 / 6", Round);

        Tap(8, 8);
        Tap(8, 7);
        client.Click("PosjudgementBtn");
        client.Until(() => IsJudged);
        client.Press(PhysicalKey.Home);
        Assert.Equal(("第3手 / 5", false), (Round, IsJudged));
        client.Click("TryBtn");
        client.Press(PhysicalKey.End);
        Assert.Equal("第6手 / 6", Round);

        // A judgement that is overtaken by a step is not drawn.
        client.In(() =>
        {
            GoNotationController.Instance!.OnClickTrend();
            GoNotationController.Instance.Try.GoTo(0);
        });
        client.Click("ShareBtn");
        client.Click("PLButton");
        client.Until(() => client.Shows("链接已复制"));
        Assert.False(IsJudged);

        client.Press(PhysicalKey.Escape);
        Assert.Equal(SceneType.GameModeSelect, client.Screen);
        client.Press(PhysicalKey.Escape);
        OpenFirstOf("tab1");
        Assert.Equal("第6手 / 6", Round);
        client.Click("BackBtn");
        Assert.Equal(SceneType.ChessBookListScene, client.Screen);
    }

    [AvaloniaFact]
    public void A_commented_record_opens_its_variations_and_leaves_nothing_to_the_next_record()
    {
        client = SignIn("青山");
        OpenFirstOf("tab3");
        client.Press(PhysicalKey.Home);
        client.Until(() =>
        {
            client.Press(PhysicalKey.ArrowRight);
            return client.FindAll<Button>("VariationBtn").Any();
        });
        var id = client.In(() => AppData.Inst.RecordChessID);
        client.Click("VariationBtn");
        client.Click("PosjudgementBtn");
        Assert.True(client.Shows("结束试下"));

        client.In(() => Entrances.Open.Record(id));
        client.Until(() => !client.Shows("结束试下"));
        Assert.DoesNotContain("on", client.Find<Button>("PosjudgementBtn").Classes);
    }

    void PlayAndResign(int moves)
    {
        Server.House.CreatePlayer = (_, _) => new MyIGoPlayer();
        client = SignIn("青山");
        client.Click("WeiQiButton");
        Choose("GameModeSelectList", AgainstTheAi);
        Choose("boardSize", NineLines);
        Choose("chessColor", Black);
        client.Click("start");
        for (var move = 0; move <= moves; move++)
        {
            client.Until(() => client.FindAll<Border>("LeftTurn").Any() && client.Find<TextBlock>("CurRound").Text == $"{move * 2}");
            if (move == moves)
                break;
            var free = client.In(() => RoomManage.PlayRoomInst.GetBoardPieces()).IndexOf('0', 2 * 19);
            Tap(free / 19, free % 19);
            Clock.Jump(0.5);
        }
        client.Click("ResignBtn");
        client.Click("sure");
        client.Until(() => client.Screen == SceneType.GameEndScene);
    }

    void Choose(string group, int option)
    {
        client.Until(() => client.FindAll<UniformGrid>(group).Any());
        client.Click(client.Find<UniformGrid>(group).Children[option]);
    }

    void Tap(int row, int col) => client.ClickAt(Board, new Point(60.4 + 71.9 * col, 60.4 + 71.9 * row));

    void OpenFirstOf(string tab)
    {
        client.In(Client.Ui.SceneBottomFunctionHandler.ChessClickHandler);
        client.Click(tab);
        client.Until(() => client.FindAll<Button>("record").Any());
        client.Click(client.FindAll<Button>("record").First());
        client.Until(() => client.Screen == SceneType.RecordScene);
    }
}
