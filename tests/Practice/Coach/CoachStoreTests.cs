namespace Mochuan.Tests.Practice;

public sealed class CoachStoreTests
{
    [Fact]
    public void A_game_takes_a_pass_of_those_who_have_moved_in_it()
    {
        using var service = new PracticeService();
        var coach = service.Context.Coach;
        var (black, white) = service.BeginGame();
        foreach (var player in new[] { black, white })
        {
            coach.GrantTrial(player.Uid, againstAi: false);
            Assert.True(coach.TryFollow(player.Uid, service.Context.Games.Find(player.Uid)!.Id, againstAi: false));
        }
        Assert.Equal(0, black.Move(3, 3));
        Assert.Equal(0, white.GiveUp());
        Assert.Equal([2, 3], new[] { black, white }.Select(player => coach.PassesLeft(player.Uid, againstAi: false)));
    }
}
