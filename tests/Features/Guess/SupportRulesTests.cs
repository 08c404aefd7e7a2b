using Mochuan.Client.Features.Guess;
using proto.game;

namespace Mochuan.Tests.Features.Guess;

public sealed class SupportRulesTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(0, -1)]
    [InlineData(30, 0)]
    [InlineData(31, 1)]
    [InlineData(40, 1)]
    [InlineData(61, -1)]
    public void Stages_of_a_fly_cutter_game_are_the_servers(int moves, int stage)
    {
        var data = GuessData.Inst;
        data.ReNew(GuessData.OwnGame, new(), null, new()
        {
            sections = { new SupportSection { stage = 0, start_hand = 1, end_hand = 40 }, new SupportSection { stage = 1, start_hand = 31, end_hand = 60 } },
        });
        Assert.Equal(stage, data.TransferRoundToSupportStage(moves));
    }

    [Theory]
    [InlineData(1, 1, 50, 0)]
    [InlineData(1, 1, 51, 1)]
    [InlineData(1, 1, 150, 2)]
    [InlineData(1, 1, 151, -1)]
    [InlineData(1, 2, 51, -1)]
    [InlineData(0, 1, 51, -1)]
    public void Other_games_have_three_stages_only_between_certified_players(int certification, int gameType, int moves, int stage)
    {
        var game = RoomManage.getLiveRoom.gameInfo;
        (game.blackPlayer.occupation, game.whitePlayer.occupation, game.rule.gameType) = (1, certification, (GameType)gameType);
        Assert.Equal(stage, GuessData.Inst.TransferRoundToSupportStage(moves));
    }

    [Fact]
    public void Tips_of_the_older_art_take_the_servers_stages_and_fixed_ones_for_the_rest()
    {
        GuessData.Inst.ReNew(GuessData.OwnGame, new(), null, new() { sections = { new SupportSection { start_hand = 1, end_hand = 30 } } });
        Assert.Equal(
            ["-208|210|23|区间1|-180|266|95|区间1(1-30手)", "-2|250|0|区间2|0|250|0|区间2\r\n(51-100手)", "182|250|-16|区间3|182|250|-16|区间3(101-150手)"],
            StageTips.GetTipInfos());
    }

    [Theory]
    //          wanted     coins     stake     fee
    [InlineData(0, 5000, 0, 0)]
    [InlineData(100_000, 200_000, 100_000, 2000)]
    [InlineData(100_001, 200_000, 100_001, 20_000)]
    [InlineData(10_000, 10_050, 8050, 2000)]
    [InlineData(1000, 1500, 0, 0)]
    [InlineData(110_000, 110_000, 100_000, 2000)]
    [InlineData(1_000_000, 1_010_000, 990_000, 20_000)]
    [InlineData(2_000_000, 2_000_000, 2_000_000, 0)]
    public void A_stake_is_fitted_so_that_its_fee_can_be_paid(long wanted, long coins, long stake, long fee)
    {
        var fees = new StakeFees([(1_000_000, 20_000), (100_000, 1), (100_000, 2000)]);
        Assert.Equal((stake, fee), (fees.Fit(wanted, coins), fees.GetSeverMoney(stake)));
    }

    [Theory]
    [InlineData(1000, 0, 4.0, 2500)]
    [InlineData(0, 0, 4.0, 0)]
    [InlineData(0, 2, 4.0, 140_000)]
    [InlineData(0, 1, 1.0, 14_000)]
    [InlineData(0, 1, 9.0, 90_000)]
    public void What_a_stake_brings(long coins, int cards, double multiple, long brings)
    {
        var stage = new RangeInfo { White = { Money = 3000 }, Black = { Money = 1000, Multiple = multiple } };
        Assert.Equal(brings, new StakeDraft(coins, cards > 0 ? DoubleCard.Find(68) : null, cards).Return(stage, StoneColor.SC_BLACK));
    }

    [Theory]
    [InlineData(0, 62, 106, 200, null)]
    [InlineData(0, 62, 107, 200, "超过单次支持限额")]
    [InlineData(0, 62, 1, 1, "道具不足")]
    [InlineData(0, 38, 1, 1, "每次只能使用同一种道具支持")]
    [InlineData(1000, 0, 0, 1, "不能同时使用墨币和加倍道具支持")]
    public void One_more_of_the_largest_card(long coins, int cardInUse, int count, int owned, string? refusal) =>
        Assert.Equal(refusal, new StakeDraft(coins, DoubleCard.Find(cardInUse), count).RefusalOf(DoubleCard.Find(62)!, owned));

    [Theory]
    [InlineData(9999, 1, "9999")]
    [InlineData(10_000, 1, "1.0万")]
    [InlineData(99_999_999, 1, "9999.9万")]
    [InlineData(123_456_789, 0, "1亿")]
    public void Coins_in_short_are_cut(long coins, int decimals, string text) => Assert.Equal(text, GuessData.getwan(coins, decimals));
}
