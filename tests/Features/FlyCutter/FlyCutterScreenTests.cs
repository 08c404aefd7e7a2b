using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.FlyCutter;
using Mochuan.Practice.Game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Tests.Features.FlyCutter;

public sealed class FlyCutterScreenTests : ClientTests
{
    const int Throwing = (int)proto.game.FlyCutterStatus.FlyCutterTrigger;
    const double SecondsForTheThrow = 1.5;

    GameRoom Room => Server.Games.Rooms[^1];

    [AvaloniaFact]
    public void A_game_begins_though_every_notice_about_its_multiple_gets_lost()
    {
        var clients = OpenTwo();
        Server.Gateway.Faults.Loses = (_, id) => id is (int)GC_CAPITAL_MULTI_START_NOTIFY or (int)GC_CAPITAL_MULTI_END_NOTIFY;
        foreach (var client in clients)
            client.Click("extraBtn");
        clients[0].Until(() => clients.All(client => client.In(() => GameData.Inst.CanPutStone)));
    }

    [AvaloniaFact]
    public void The_arena_is_open_though_the_page_has_heard_nothing_of_it()
    {
        var client = SignIn("青山");
        Server.Gateway.Faults.Loses = (server, _) => server == ServerType.CHALLENGE_MGR;
        client.In(SceneBottomFunctionHandler.FlyCutterClickHandler);
        client.Click("ChallengeButton");
        client.PassUntil(() => client.Shows("请求超时"));
        Assert.False(client.Shows("未开赛"));
        Server.Gateway.Faults.Loses = (_, _) => false;
        client.Click("ChallengeButton");
        client.Until(() => client.Screen == SceneType.GrandstandScene);
    }

    [AvaloniaFact]
    public void A_game_with_a_multiple_survives_reconnects_and_is_paid_out_after_its_count()
    {
        var clients = OpenTwo();
        // One plays with a free card, the other pays the fee.
        Assert.True(Server.Context.Wallet.TryTake(clients[1].Uid, Stakes.FreeCard, 2, "test"));
        foreach (var client in clients)
            client.Click("extraBtn");

        clients[0].Until(() => clients.All(client => client.FindAll<Button>("FlyDouble3").Any()));
        clients[0].Click("FlyDouble3");
        clients[0].Until(() => clients[0].Shows("等待对方确认"));
        Reconnect(clients[1]);
        clients[1].Click("FlyDouble2");
        clients[0].Until(() => clients.All(client => client.In(() => GameData.Inst.CanPutStone)));
        Assert.Equal(8, Room.Multiple);
        clients[0].Restart();
        clients[0].Until(() => clients[0].Shows("本局8倍，胜负最多40,000墨币"));

        var (black, white) = Room.SeatOf(clients[0].Uid)!.Side == StoneColor.SC_BLACK ? (clients[0], clients[1]) : (clients[1], clients[0]);
        // A wall each, and more stones behind it: black gets seven of the eleven columns.
        var points = new Dictionary<TestClient, Queue<(int X, int Y)>> { [black] = Columns(6, 4, 2), [white] = Columns(7, 8, 10) };
        var (turns, hasReconnected) = (new List<TestClient>(), false);
        while (turns.Count < 52)
        {
            var mover = Room.Match.ToMove == StoneColor.SC_BLACK ? black : white;
            if (!hasReconnected && turns.LastOrDefault() == mover)
            {
                Reconnect(mover);
                Assert.False(mover.Shows("对方停了一手"));
                hasReconnected = true;
            }
            if (turns.LastOrDefault() != mover && mover.In(() => PlayerMgr.Inst.SelfUserInfo!.fly_cutter_status) == Throwing)
                Clock.Jump(SecondsForTheThrow);
            turns.Add(mover);
            Play(mover, points[mover].Dequeue());
            mover.Until(() => clients.All(client => client.In(() => GameData.Inst.CheckSyn_Seq) == Room.Match.Stamp));
        }
        Assert.True(hasReconnected);
        Assert.All(clients, client => Assert.Equal(3 * 2, turns.Zip(turns.Skip(1)).Count(pair => pair == (client, client))));
        Assert.Equal(black.In(Stones), white.In(Stones));

        var asker = Room.Match.ToMove == StoneColor.SC_BLACK ? black : white;
        asker.Click("MoreBtn");
        asker.Click("CountBtn");
        Agree(asker, "确定请求数子吗？");
        Agree(asker == black ? white : black, "数子");
        Agree(black, "数子结果：");
        Agree(white, "数子结果：");
        black.Until(() => black.Shows("获得4万墨币"));
        foreach (var client in clients)
        {
            var change = (client == black ? 40_000 : -40_000) - (client == clients[1] ? 500 : 0);
            client.Until(() => client.FindAll<TextBlock>("Coins").Any(coins => coins.Text == $"{change:+0;-0}"));
            Assert.Equal(100_000 + change, Server.Context.Wallet.Balance(client.Uid, Asset.Coins));
            Assert.Equal(100_000 + change, client.In(() => UserInfoData.Inst.Self.qivMoney));
        }
        Assert.Equal(1, Server.Context.Wallet.Balance(clients[0].Uid, Stakes.FreeCard));

        static string Stones() => RoomManage.PlayRoomInst.GetBoardPieces();
    }

    static Queue<(int X, int Y)> Columns(params int[] columns) => new(columns.SelectMany(x => Enumerable.Range(0, 11).Select(y => (x, y))));

    static void Agree(TestClient client, string question)
    {
        client.Until(() => client.Shows(question) && client.FindAll<Button>("sure").Any());
        client.Click("sure");
    }

    /// <summary>Taps until the stone is taken: the board is locked while a knife is thrown.</summary>
    void Play(TestClient client, (int X, int Y) point)
    {
        var moves = Room.Match.Moves.Count;
        client.Until(() =>
        {
            if (Room.Match.Moves.Count > moves)
                return true;
            client.Find<RezovEvBoard>("MainBoard").Tap(row: point.Y, col: point.X);
            QivGameController.Instance!.ConfirmPutStone();
            return false;
        });
    }

    void Reconnect(TestClient client)
    {
        var players = client.In(() => PlayerMgr.Inst.game_users);
        Server.Gateway.Find(client.Uid)!.Drop();
        client.Until(() => PlayerMgr.Inst.game_users != players);
    }

    /// <summary>Two players with enough coins, each where fly-cutter games are chosen.</summary>
    TestClient[] OpenTwo()
    {
        TestClient[] clients = [SignIn("青山"), SignIn("白云")];
        foreach (var client in clients)
        {
            Server.Context.Wallet.Give(client.Uid, Asset.Coins, 90_000, "test");
            // Only new cards are told of.
            Server.Context.Wallet.TryTake(client.Uid, Stakes.FreeCard, 1, "test");
            client.Click("FlyCutButton");
            client.Until(() => client.Shows("免门票玩镰刀乱斗"));
        }
        return clients;
    }
}
