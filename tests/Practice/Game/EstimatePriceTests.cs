using proto.game;
using ErrorCode = proto.error.ErrorCode;

namespace Mochuan.Tests.Practice;

public sealed class EstimatePriceTests
{
    [Fact]
    public void Judgements_beyond_the_free_ones_cost_coins_after_one_warning_and_each_position_only_once()
    {
        using var service = new PracticeService();
        var (player, _) = service.BeginGame(field: 92);
        var position = 0;
        var coins = Coins();
        Assert.Equal([0, 0, 0, 0, 0], Enumerable.Range(0, 5).Select(_ => Ask(++position)));
        position++;
        foreach (var interruption in (Action[])[service.Restart, () => { }])
        {
            interruption();
            player.CutLine();
            service.Until(() => service.Server.Gateway.Find(player.Uid) is null);
            player.Connect();
            Assert.Equal((int)ErrorCode.NEC_GAME_SVR_POS_JUDGE_FREE_COUNT_EXCEED, Ask(position));
        }
        Assert.Equal(coins, Coins());
        Assert.Equal([0, 0, 0], new[] { position, position, position + 1 }.Select(Ask));
        Assert.Equal(coins - 200, Coins());
        service.Context.Wallet.TryTake(player.Uid, Asset.Coins, Coins(), "test");
        Assert.Equal((int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH, Ask(position + 2));

        long Coins() => service.Context.Wallet.Balance(player.Uid, Asset.Coins);

        int? Ask(int stone) => player.Ask<JudgmentFormsRequest, JudgmentFormsResponse>(GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST, new()
        {
            status = new string('0', 361).Remove(stone, 1).Insert(stone, "1"),
            komi = "3.75",
            board_size = 9,
        }).result;
    }
}
