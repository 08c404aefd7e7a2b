using game_ai_vs;
using Mochuan.Practice.Analysis;
using orlen;
using static orlen.ClientMsgID;

namespace Mochuan.Tests.Practice;

public sealed class AiPointsTests
{
    [Theory]
    [InlineData(10_000, 100, 0, MemberTier.None, 30, 0, 30, 0)]
    [InlineData(1_100, 100, 0, MemberTier.None, 30, 0, 5, 3)]
    [InlineData(1_100, 100, 0, MemberTier.Study, 30, 0, 6, 3)]
    [InlineData(1_100, 100, 0, MemberTier.Platinum, 30, 0, 9, 3)]
    [InlineData(10_000, 9_995, 0, MemberTier.None, 30, 0, 4, 2)]
    [InlineData(10_000, 100, 293, MemberTier.None, 30, 0, 7, 1)]
    [InlineData(10_000, 100, 300, MemberTier.None, 30, 153002, 0, null)]
    [InlineData(199, 100, 0, MemberTier.None, 1, 153007, 0, null)]
    [InlineData(10_000, 100, 0, MemberTier.None, -5, 153000, 0, null)]
    public void An_exchange_gives_what_coins_and_limits_allow(
        int coins, int points, int today, MemberTier tier, int wanted, int result, int gained, int? reason)
    {
        using var service = new PracticeService();
        var (player, wallet) = (service.LogIn("甲"), service.Context.Wallet);
        wallet.TryApply("test", new(player.Uid, Asset.Coins, coins - 10_000), new(player.Uid, Asset.AiPoints, points - 100));
        service.Context.Counters.Add(player.Uid, "points.exchanged", today);
        service.Context.Memberships.Extend(player.Uid, tier, TimeSpan.FromDays(1));

        var reply = player.Ask<MoneyExchangeOrlenScoreRequest, MoneyExchangeOrlenScoreResponse>(
            MONEY_EXCHANGE_ORLEN_SCORE_REQUEST, new() { exchange_score = wanted });
        Assert.Equal((result, reason), (reply.result, reply.partial_exchange_reason));
        Assert.Equal(points + gained, wallet.Balance(player.Uid, Asset.AiPoints));
        Assert.Equal(gained > 0, wallet.Balance(player.Uid, Asset.Coins) < coins);
    }
    [Fact]
    public void A_run_of_the_AI_pass_whose_first_question_got_lost_is_paid_for_once()
    {
        using var service = new PracticeService();
        var player = service.LogIn("甲");
        service.Context.Counters.Add(player.Uid, "pass.runs");
        var (lost, repeated) = (Begin(), Begin());
        Assert.Equal(lost.question_list_id, repeated.question_list_id);
        Assert.Equal(100 - AiPrices.PassRun, service.Context.Wallet.Balance(player.Uid, Asset.AiPoints));

        FetchAiVsQuestionListResponse Begin()
        {
            FetchAiVsQuestionListResponse run;
            do
                run = player.Ask<FetchAiVsQuestionListRequest, FetchAiVsQuestionListResponse>(
                    game_ai_vs.ClientMsgID.MIT_FETCH_AI_VS_QUESTION_LIST, new());
            while (run.result != 0); // On a busy machine the engine may be late.
            return run;
        }
    }
}
