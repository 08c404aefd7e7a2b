namespace Mochuan.Practice.Shop;

/// <summary>Days of membership for whoever signs in for the first time on another day than the account's first.</summary>
sealed class WelcomeBack(PracticeContext practice)
{
    /// <summary>As the client's window names them.</summary>
    const int GoldDays = 7, PlatinumDays = 2;

    const string Counter = "login.award";

    /// <summary>Those who have come back and not asked yet.</summary>
    readonly HashSet<long> expected = [];

    public static void AddTo(PracticeContext practice)
    {
        var welcome = new WelcomeBack(practice);
        practice.Gateway.Joined += session =>
        {
            if (!practice.Accounts[session.Uid].IsInFirstDay(practice.Now) && practice.Counters.Total(session.Uid, Counter) == 0)
                welcome.expected.Add(session.Uid);
        };
        practice.Web.AddForUser("/cgi/CheckLoginAward", (user, _) => welcome.Greet(user.Uid));
    }

    public static bool IsToday(PracticeContext practice, long uid) => practice.Counters.Today(uid, Counter) > 0;

    JsonObject Greet(long uid)
    {
        var (before, isDue) = (practice.Memberships.LastMemberType(uid), expected.Remove(uid));
        if (isDue)
        {
            practice.Database.IfUndone(() => expected.Add(uid));
            practice.Counters.Add(uid, Counter);
            var (tier, days) = before == MemberTier.Platinum ? (MemberTier.Platinum, PlatinumDays) : (MemberTier.Gold, GoldDays);
            new MemberTime(practice).Add(uid, tier, days * TimeSpan.SecondsPerDay);
        }
        return new() { ["result"] = 0, ["first_login_mcwq_mobile_award"] = isDue ? 1 : 0, ["old_member_type"] = (int)before };
    }
}
