namespace Mochuan.Practice.Shop;

/// <summary>Decides when a game's result brings the offer of a membership.</summary>
static class MembershipGuide
{
    const int AfterGames = 3;
    const string Counter = "membership.guide";

    /// <summary>Counts a finished game. The offer follows the third of a day, but not on an account's first day, and never for a member.</summary>
    public static bool FollowsThisGame(PracticeContext practice, Account player)
    {
        if (player.IsHouse || player.Since.AddDays(1) > practice.Now || practice.Memberships.Rank(player.Uid) != MemberTier.None)
            return false;
        practice.Counters.Add(player.Uid, Counter);
        return practice.Counters.Today(player.Uid, Counter) == AfterGames;
    }
}
