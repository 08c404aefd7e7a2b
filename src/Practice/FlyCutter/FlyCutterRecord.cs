using proto.userinfo;

namespace Mochuan.Practice.FlyCutter;

/// <summary>How a player has done in fly-cutter games.</summary>
public sealed record FlyCutterRecord(long Uid)
{
    public const int LowestGrade = 1, HighestGrade = 11;

    /// <summary>So many wins or losses among the latest ranked games change the grade.</summary>
    public const int RecentGames = 10, WinsToRise = 6, LossesToFall = 7;

    public int Grade { get; init; } = LowestGrade;

    /// <summary>The ranked results at this grade, newest last: "1" won, "0" lost.</summary>
    public string Recent { get; init; } = "";

    public (int Won, int Lost, int Drawn) Ranked { get; init; }

    public (int Won, int Lost, int Drawn) Friendly { get; init; }

    public (int Won, int Lost) Total => (Ranked.Won + Friendly.Won, Ranked.Lost + Friendly.Lost);

    public int RecentWins => Recent.Count('1');

    public int RecentLosses => Recent.Count('0');

    /// <param name="hasWon">Null for a draw.</param>
    public FlyCutterRecord After(bool? hasWon, bool isRanked)
    {
        var (won, lost, drawn) = isRanked ? Ranked : Friendly;
        var tally = hasWon switch { true => (won + 1, lost, drawn), false => (won, lost + 1, drawn), null => (won, lost, drawn + 1) };
        if (!isRanked)
            return this with { Friendly = tally };
        if (hasWon is null)
            return this with { Ranked = tally };
        var next = this with { Ranked = tally, Recent = string.Concat((Recent + (hasWon.Value ? '1' : '0')).TakeLast(RecentGames)) };
        var change = next.RecentWins >= WinsToRise ? 1 : next.RecentLosses >= LossesToFall ? -1 : 0;
        return change == 0 ? next : next with { Grade = Math.Clamp(Grade + change, LowestGrade, HighestGrade), Recent = "" };
    }

    public string Title => UIHelper.FlyCutTitles[Grade - 1];

    public UserFlyCutterInfo Describe(PracticeContext practice) => new()
    {
        uid = Uid,
        grade = Grade,
        grade_desc = Title,
        last_perf = string.Concat(LatestResults.Text(practice, Uid, isFlyCutter: true).TakeLast(RecentGames)),
        total_win = Total.Won,
        total_lost = Total.Lost,
        total_draw = Ranked.Drawn + Friendly.Drawn,
        promotion_win = Ranked.Won,
        promotion_lost = Ranked.Lost,
        promotion_draw = Ranked.Drawn,
        friendly_win = Friendly.Won,
        friendly_lost = Friendly.Lost,
        friendly_draw = Friendly.Drawn,
    };
}
