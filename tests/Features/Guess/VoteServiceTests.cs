using Mochuan.Client.Features.Guess;
using Mochuan.Client.Net;
using Mochuan.Practice.Guess;
using Mochuan.Practice.Money;
using Mochuan.Tests.Practice;
using proto.task;
using vote_svr;

namespace Mochuan.Tests.Features.Guess;

public sealed class VoteServiceTests : IDisposable
{
    readonly PracticeService service = new();
    readonly PracticePlayer voter;

    public VoteServiceTests()
    {
        voter = service.LogIn("甲");
        using var scope = service.Server.World.Enter();
        Room.CatchUp();
    }

    VoteBroadcast Room => service.Context.Broadcasts.Vote;

    long Coins => service.Context.Wallet.Balance(voter.Uid, Asset.Coins);

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_refused_vote_costs_nothing()
    {
        Assert.Equal(0, Vote(Room.Round, choice: 1, tickets: 10));
        (VoteRound Round, int Choice, long Tickets)[] refused =
        [
            (Room.Round with { Number = 2 }, 1, 1), (Room.Round with { Field = 9 }, 1, 1), (Room.Round, 2, 1), (Room.Round, 4, 1),
            (Room.Round, 1, 0), (Room.Round, 1, -5), (Room.Round, 1, long.MaxValue), (Room.Round, 1, 89),
        ];
        Assert.All(refused, vote => Assert.NotEqual(0, Vote(vote.Round, vote.Choice, vote.Tickets)));
        Assert.Equal(0, Vote(Room.Round, choice: 1, tickets: 1));
        Assert.NotEqual(0, Vote(Room.Round, choice: 1, tickets: 1));
        Assert.Equal(10_000 - 1010 - 110, Coins);
    }

    [Fact]
    public void A_service_that_starts_again_gives_open_votes_back_once()
    {
        Vote(Room.Round, choice: 1, tickets: 30);
        Assert.Equal(6900, Coins);
        _ = (new VoteBook(service.Context), new VoteBook(service.Context));
        Assert.Equal(10_000, Coins);
    }

    [Fact]
    public void The_rebate_of_a_lost_field_waits_for_the_pass_and_is_paid_once()
    {
        Vote(Room.Round, choice: Room.Question.RightChoice % 3 + 1, tickets: 50);
        while (Room.Now != VoteBroadcast.Phase.Resting)
        {
            service.Server.World.Now = service.Server.World.Now.AddSeconds(VoteBroadcast.SecondsToVote);
            service.Pass(0.25);
        }
        var offer = voter.Hear<RoomVoteRebateNotify>(20028, 1037);
        Assert.Equal((0, 500, 4900), (offer.season_vip_level, offer.vip_rebate_money, Coins));

        service.Context.Database.Run($"UPDATE seasons SET has_pass = 1");
        Assert.Equal([true, false], new[] { CheckRebate(), CheckRebate() });
        Assert.Equal(5400, Coins);

        bool? CheckRebate() => voter.Ask<CheckVoteRebateRequest, CheckVoteRebateResponse>(20028, 1036, new()).is_trigger_rebate;
    }

    int? Vote(VoteRound round, int choice, long tickets) => NetMessage.DecodeProto<DoVoteResponse>(
        voter.Ask<VoteSvrMgrClientMsg, VoteSvrMgrClientMsg>(20073, 10000, new()
        {
            vote_round_key = round.Key,
            msg_id = 1001,
            data = NetMessage.EncodeProto(new DoVoteRequest { choice = choice, ticket = tickets }),
        }).data)!.result;
}
