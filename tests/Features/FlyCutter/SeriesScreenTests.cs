using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.FlyCutter;
using Mochuan.Practice.Game;
using Mochuan.Tests.Practice;
using proto.room;

namespace Mochuan.Tests.Features.FlyCutter;

public sealed class SeriesScreenTests : ClientTests
{
    const int Purse = 100_000;

    TestClient client = null!;
    PracticePlayer other = null!;

    GameRoom Room => Server.Games.Find(client.Uid)!;

    [AvaloniaFact]
    public void A_best_of_three_pauses_before_its_knives_goes_on_by_itself_and_pays_its_winner_at_the_end()
    {
        (client, other) = (SignIn("青山"), Service.LogIn("白云"));
        foreach (var uid in new[] { client.Uid, other.Uid })
            Server.Context.Wallet.Give(uid, Asset.Coins, Purse - Coins(uid), "test");
        // Only new cards are told of.
        Server.Context.Wallet.TryTake(client.Uid, Stakes.FreeCard, 1, "test");
        client.Click("FlyCutButton");
        client.Until(() => client.Shows("免门票玩镰刀乱斗"));
        client.Click("confirmBtn");
        Assert.Equal(0, other.Seek(FlyCutterFieldIds.BestOfThreeMatching));
        client.Click(client.FindAll<TextBlock>("title").First(title => title.Text == "三番棋"));
        other.Hear<EnterRoomNotify>(RoomMessageID.RM_ENTER_ROOM_NOTIFY);
        other.GetReady();
        client.Until(() => client.Screen == SceneType.GamingScene);

        PlayTenMoves();
        client.Until(() => client.Shows("秒后进入飞刀区间"));
        Assert.Equal((int)proto.error.ErrorCode.NEC_GAME_IS_IN_PAUSE, other.GiveUp());
        Service.Pass(3.5);
        Assert.False(client.Shows("秒后进入飞刀区间"));
        Assert.Equal(0, other.GiveUp());
        client.Until(() => client.Shows("对方投子认输（"));
        // Whoever comes back between two games stays for the next.
        client.In(GameSvrCommand.ReconnectGameEnvRequest);
        Assert.Equal((Purse, Purse), (Coins(client.Uid), Coins(other.Uid)));
        Assert.Equal(11_000, Server.Context.Stakes.InPlay(other.Uid));

        Service.Pass(13);
        client.Until(() => Room.GameNumber == 2 && client.In(() => GameData.Inst.CanPutStone));
        Assert.False(client.Shows("对方投子认输"));
        PlayTenMoves();
        Service.Pass(3.5);
        Service.Restart();
        client.Until(() => Room.SeatOf(client.Uid)!.Session is not null);
        other.Connect();
        other.Ask<proto.game.FetchGameEnvRequest, proto.game.FetchGameEnvResponse>(proto.game.GoGameMessageID.GC_FETCH_GAME_ENV_REQUEST, new());
        Assert.Equal(0, other.GiveUp());
        client.Until(() => client.Screen == SceneType.GameEndScene && client.Shows("2:0"));
        client.Until(() => client.Shows("免费卡"));
        Assert.Equal((Purse + 9000, Purse - 11_000), (Coins(client.Uid), Coins(other.Uid)));
        Assert.Equal(3, Server.Context.Wallet.Balance(client.Uid, Stakes.FreeCard));
    }

    long Coins(long uid) => Server.Context.Wallet.Balance(uid, Asset.Coins);

    void PlayTenMoves()
    {
        var match = Room.Match;
        for (var move = match.Moves.Count; move < 10; move++)
            if (match.ToMove == Room.SeatOf(other.Uid)!.Side)
            {
                other.Stamp = match.Stamp;
                Assert.Equal(0, other.Move(move, 0));
            }
            else
                client.Until(() =>
                {
                    QivGameController.Instance!.OnClickPoint(new RezovEvBoard.RowCol(row: 3, col: move));
                    QivGameController.Instance!.ConfirmPutStone();
                    return match.Moves.Count > move;
                });
    }
}
