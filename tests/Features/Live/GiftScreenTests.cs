using Avalonia.Input;
using Mochuan.Client.Features.Live;
using proto.champion;

namespace Mochuan.Tests.Features.Live;

public sealed class GiftScreenTests : ClientTests
{
    [AvaloniaFact]
    public void A_combo_is_bought_once_and_for_the_game_in_which_it_began()
    {
        Service.BeginGame();
        var (game, giver) = (Server.Context.Broadcasts.Games.Single(), SignIn("青山"));
        var uid = giver.Uid;
        var coins = Server.Context.Wallet.Balance(uid, Asset.Coins);
        Watch(giver, game.Key);
        giver.Until(() => giver.In(() => ChampionModel.Inst.ShowChampion));
        Assert.False(giver.Shows("声援"));

        giver.In(() => ServiceSettings.Inst.IsChampionBlocked = false);
        giver.In(ChampionSvrCommand.GetGiftConfigRequest);
        giver.Until(() => giver.Shows("声援"));
        giver.Click("ChatGift");
        giver.Until(() => giver.Shows("鲜花"));
        giver.Click("WhiteSide");
        Give();
        giver.Until(() => giver.Shows("是否用10墨币兑换鲜花"));
        giver.Click("sure");
        Give();
        Give();
        Give();
        Assert.True(giver.Shows("×3"));
        giver.Press(PhysicalKey.Escape);

        Watch(giver, Server.Context.Broadcasts.Arena.Key);
        Service.Clock.Jump(2);
        giver.Until(() => Server.Context.Wallet.Balance(uid, Asset.Coins) < coins);
        Assert.Equal(coins - 30, Server.Context.Wallet.Balance(uid, Asset.Coins));
        Watch(giver, game.Key);
        giver.Until(() => giver.Shows("声援"));
        giver.Click("TabChampion");
        giver.Until(() => giver.Shows("我的排名 1，声援值 30"));
        Assert.Equal(("30", "0"), (giver.Find<TextBlock>("leftTotalScore").Text, giver.Find<TextBlock>("rightTotalScore").Text));

        giver.Click("ChampionChatGift");
        giver.Click("GoGiftBag");
        giver.Click("historyBtn");
        giver.Until(() => giver.FindAll<TextBlock>("_rewardDesc").SingleOrDefault()?.Text == "鲜花 ×3");
        giver.Press(PhysicalKey.Escape);
        giver.Until(() => !giver.FindAll<TextBlock>("_rewardDesc").Any());
        giver.Click("getBag");
        giver.Until(() => !giver.In(() => BroadcastCommand.Inst.IsSameRoomKey(game.Key)) && giver.Shows("鲜花"));

        void Give() => giver.Click(giver.FindAll<Button>("buttonFlower").First());
    }

    [Fact]
    public void A_gift_that_is_refused_costs_nothing()
    {
        var (black, _) = Service.BeginGame();
        var giver = Service.LogIn("丙");
        var room = Server.Context.Broadcasts.Games.Single().Key.TransferRoomKey();
        var coins = Server.Context.Wallet.Balance(giver.Uid, Asset.Coins);
        (int Gift, int Count, long Receiver)[] refused =
            [(1, -5, black.Uid), (1, int.MaxValue, black.Uid), (5, 1, black.Uid), (1, 1, giver.Uid), (12, 2, black.Uid), (4, 99, black.Uid)];
        Assert.All(refused, order => Assert.NotEqual(0, giver.Ask<BuyAndPresentRequest, BuyAndPresentResponse>(
            ChampionMsgID.BUY_AND_PRESENT, new() { gift_id = order.Gift, count = order.Count, target_uid = order.Receiver, room_key = room }).result));
        Assert.Equal(coins, Server.Context.Wallet.Balance(giver.Uid, Asset.Coins));
    }

    [AvaloniaFact]
    public void A_refusal_is_shown_in_the_servers_own_words()
    {
        var giver = SignIn("青山");
        var refusal = NetMessage.EncodeProto(new BuyAndPresentResponse { result = 1, err_desc = "今日[鲜花]已送完" });
        giver.In(() => ChampionSvrService.Process(result: 0, (int)ChampionMsgID.BUY_AND_PRESENT, refusal));
        giver.Tick();
        Assert.True(giver.Shows("今日[鲜花]已送完"));
    }

    static void Watch(TestClient client, proto.game.RoomKey room)
    {
        client.In(() => BroadcastCommand.Inst.JumpToLive(room));
        client.Until(() => client.In(() => BroadcastCommand.Inst.IsSameRoomKey(room)) && client.Screen == SceneType.GrandstandScene);
    }
}
