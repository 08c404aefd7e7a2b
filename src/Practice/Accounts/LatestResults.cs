namespace Mochuan.Practice.Accounts;

/// <summary>A player's latest wins and losses, as his profile, the sheet beside a game, the stakes and the coach tell them.</summary>
static class LatestResults
{
    const int Games = 20, GamesLookedAt = 100;

    /// <summary>Newest first; true for a win. Fly-cutter games have results of their own. What a card has cleared from the totals is left out.</summary>
    public static List<bool> Of(PracticeContext practice, long uid, bool isFlyCutter = false)
    {
        var (won, lost) = Totals(practice, uid, isFlyCutter);
        return [.. practice.PlayedGames.Decided(uid, GamesLookedAt, isFlyCutter)
            .Where(hasWon => (hasWon ? won-- : lost--) > 0)
            .Take(Games)];
    }

    /// <summary>As profiles have them: a character a game, the newest last.</summary>
    public static string Text(PracticeContext practice, long uid, bool isFlyCutter = false) =>
        string.Concat(Of(practice, uid, isFlyCutter).Select(hasWon => hasWon ? '1' : '0').Reverse());

    public static (int Won, int Lost) Totals(PracticeContext practice, long uid, bool isFlyCutter) =>
        isFlyCutter ? practice.FlyCutterRecords[uid].Total
        : practice.Accounts.ByUid(uid) is { } account ? (account.Won, account.Lost)
        : default;
}
