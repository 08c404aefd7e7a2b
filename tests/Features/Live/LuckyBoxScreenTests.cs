using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Lad;
using Mochuan.Client.Features.Live;
using Mochuan.Practice.Guess;

namespace Mochuan.Tests.Features.Live;

public sealed class LuckyBoxScreenTests : ClientTests
{
    [AvaloniaFact]
    public void Boxes_are_earned_with_gifts_and_opened_and_the_draw_pays_the_pool()
    {
        var (client, wallet) = (SignIn("青山"), Server.Context.Wallet);
        var uid = client.Uid;
        wallet.Give(uid, LuckyBoxServer.Box, 3, "test");
        client.In(LotterySupportController.ShowLotterySupportView);
        Assert.False(client.In(() => LotterySupportController.IsShowLotterySupportView));

        client.In(() => ServiceSettings.Inst.IsChampionBlocked = false);
        client.Until(() => client.In(() => LotterySupportController.IsOffered));
        client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new ChatHallPanel()));
        client.Click("luckyBox");
        client.Until(() => client.Shows("我的福袋：3"));
        client.Type("quantity", "50");
        client.Click("useBtn");
        client.Until(() => client.Shows("我的福袋：0") && client.Shows("150"));

        client.Click("getBag");
        client.Until(() => client.Shows("天选福袋150墨币") && client.Shows("灯牌"));
        client.In(() => ChampionModel.Inst.Bought = true);
        client.Click("WhiteSide");
        for (var press = 0; press < 2; press++)
            client.Click(client.FindAll<Button>("buttonFlower").ElementAt(2));
        Service.Pass(2);
        client.Until(() => client.Shows("天选福袋200墨币"));

        Server.World.Now = Server.World.Now.AddSeconds(LuckyBoxServer.SecondsARound - 20 - Server.World.Now.ToUnixTimeSeconds() % LuckyBoxServer.SecondsARound);
        client.Until(() => client.Shows("福袋即将开奖"));
        client.Click("all");
        Server.World.Now = Server.World.Now.AddSeconds(20);
        client.Until(() => client.Shows("天选大奖：80墨币") && client.Shows("福袋：120墨币"));
        Assert.Equal(10_000 - 100 + 200, wallet.Balance(uid, Asset.Coins));
        client.Until(() => client.In(() => ChatHallController.Inst.Lines.Any(line => line.iType == ChatInfo.Type.LuckyBox)));
    }

    [AvaloniaFact]
    public void A_gift_opens_as_many_of_its_boxes_as_the_round_takes()
    {
        var client = SignIn("青山");
        var boxes = client.In(() => LotterySupportController.Inst);
        Server.Context.Wallet.Give(client.Uid, LuckyBoxServer.Box, 250, "test");
        client.In(LuckyBoxCommand.AllInfoRequest);
        client.Until(() => client.In(() => boxes.Model.Round.round_id is not null));
        client.In(() => boxes.UserGiftCall(250));
        client.Until(() => Server.Context.Wallet.Balance(client.Uid, LuckyBoxServer.Box) == 250 - LuckyBoxServer.MostInARound);
    }

    [AvaloniaFact]
    public void The_draw_is_not_announced_to_who_solves_against_the_clock()
    {
        var client = SignIn("青山");
        client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new ChallengeLevelView()));
        Assert.False(IsAnnounced());
        client.In(() => WindowManger.Inst.Find<ChallengeLevelView>()!.Close());
        Assert.True(IsAnnounced());

        bool IsAnnounced() => client.In(() =>
        {
            ChoosePrizeOpenView.Show(seconds: 20);
            return WindowManger.Inst.Find<ChoosePrizeOpenView>() is not null;
        });
    }
}
