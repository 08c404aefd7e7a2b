namespace Mochuan.Client.Features.Profile;

/// <summary>The statistics that a profile shows: of normal games, of a certified player's matches, or of fly-cutter games.</summary>
/// <param name="Recent">A character a game.</param>
/// <param name="RecentGames">The number that the heading of the recent games names.</param>
/// <param name="Conditions">Games to win for two grades and for one, to lose for one and for two.</param>
public sealed record ProfileResults(int Won, int Lost, string Recent, int? RecentGames, IReadOnlyList<int> Conditions)
{
    /// <summary>Without a fly-cutter grade there is nothing to count.</summary>
    public bool IsBlank { get; private init; }

    public int RecentWon { get; private init; } = Recent.Count(IsWin);

    public int RecentLost { get; private init; } = Recent.Count(IsLoss);

    public static ProfileResults Of(User user, bool isFlyCutter)
    {
        if (isFlyCutter)
        {
            var info = user.userFlyCutterInfo;
            return new(info.total_win ?? 0, info.total_lost ?? 0, info.last_perf ?? "", user.fly_cutter_grade_up_down.total, user.nConditionF)
            {
                IsBlank = info.grade is null or 0,
            };
        }
        var showsMatches = ProfileBadges.IsOtherReal(user) && !ProfileBadges.IsActive(user);
        var recent = StringHelper.Either(showsMatches ? user.recent_occ : "", user.last_perf, user.recent);
        if (!showsMatches)
            return new(user.totalwin, user.totallost, recent, recent.Count(game => IsWin(game) || IsLoss(game)), user.nCondition);
        return new(user.match_win, user.match_lost, recent, user.recentwin_occ + user.recentlose_occ, user.nCondition)
        {
            RecentWon = user.recentwin_occ,
            RecentLost = user.recentlose_occ,
        };
    }

    public static bool IsWin(char game) => game is '1' or '+';

    public static string Rate(int won, int lost) => $"{(won + lost == 0 ? 50 : won * 100L / (won + lost))}%";

    static bool IsLoss(char game) => game is '0' or '-';
}
