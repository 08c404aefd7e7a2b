namespace Mochuan.Practice.Shop;

/// <summary>Decides when a game's result brings the offer of a membership.</summary>
static class MembershipGuide
{
    /// <summary>The offers, as the result names them and the client then asks for them.</summary>
    public const int OneMonth = 1, Subscription = 2;

    const string Counter = "membership.guide";

    /// <summary>Counts a finished game. Offers follow the third and the sixth of a day, and never for a member.</summary>
    public static int? AfterThisGame(PracticeContext practice, long uid)
    {
        if (practice.Memberships.Rank(uid) != MemberTier.None)
            return null;
        practice.Counters.Add(uid, Counter);
        return practice.Counters.Today(uid, Counter) switch { 3 => OneMonth, 6 => Subscription, _ => null };
    }
}
