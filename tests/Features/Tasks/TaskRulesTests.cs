using Mochuan.Client.Features.Tasks;

namespace Mochuan.Tests.Features.Tasks;

public sealed class TaskRulesTests
{
    [Theory]
    [InlineData("2000墨币\r\n(会员加倍)", "2000墨币")]
    [InlineData("2000墨币(会员加倍)", "2000墨币(会员加倍)")]
    [InlineData("获得\n2000墨币", "获得2000墨币")]
    public void The_words_of_a_claim_become_one_line(string told, string shown) => Assert.Equal(shown, TaskController.ClaimText(told));

    [Theory]
    [InlineData(3, 2, ClaimState.Claimed)]
    [InlineData(3, 4, ClaimState.Ready)]
    [InlineData(3, 6, ClaimState.Open)]
    [InlineData(0, 4, ClaimState.Claimed)]
    [InlineData(null, 4, ClaimState.Open)]
    public void An_award_of_the_pass_at_season_level_five(int? firstWaiting, int level, ClaimState expected)
    {
        var track = new SeasonTrack(new() { cur_level = 5 }, new());
        if (firstWaiting is not null)
            track.Awards.can_get_award_sub_id.Add(new() { vip_level = 1, min_sub_id = firstWaiting });
        Assert.Equal(expected, track.StateOf(1, level));
    }
}
