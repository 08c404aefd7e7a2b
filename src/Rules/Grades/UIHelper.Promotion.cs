namespace Mochuan.Rules;

public static partial class UIHelper
{
    public const int NineDan = 26, TenDan = 27, HighestAmateurDan = 35, ProfessionalNineDan = 108;

    /// <summary>The winner of a fly-cutter game with fewer moves has only seen the other one give up: it counts for nothing.</summary>
    public const int LeastFlyCutterMoves = 10;

    /// <summary>Takes the place of a ranked game that has brought its grade already.</summary>
    const char Spent = '*';

    static readonly (int From, int To, GradeConditon Rule)[] GradeRules =
    [
        (0, 0, new(10, 6, 8, 0, 0)),
        (1, 1, new(10, 6, 8, 0, 7)),
        (2, 2, new(10, 6, 8, 9, 7)),
        (3, 5, new(12, 7, 10, 10, 8)),
        (6, 8, new(14, 8, 12, 12, 10)),
        (9, 12, new(16, 10, 14, 14, 11)),
        (13, 15, new(18, 11, 15, 16, 12)),
        (16, 19, new(19, 12, 16, 17, 13)),
        (20, 21, new(20, 14, 18, 17, 13)),
        (22, 24, new(20, 15, 20, 17, 13)),
        (25, 25, new(20, 15, 0, 17, 13)),
        (26, 26, new(20, 0, 0, 17, 13)),
        (108, 108, new(20, 0, 0, 0, 15)),
        (109, 117, new(20, 0, 0, 0, 0)),
    ];

    /// <summary>How a grade is won or lost. A rule of 0 does not exist for that grade.</summary>
    /// <param name="basic">So many of the latest games count.</param>
    /// <param name="up2">Wins among them that give one grade.</param>
    /// <param name="up1">Wins that give two grades, before <paramref name="basic"/> games are played.</param>
    /// <param name="down1">Losses that cost two grades, before <paramref name="basic"/> games are played.</param>
    /// <param name="down2">Losses that cost one grade.</param>
    public readonly record struct GradeConditon(int basic, int up2, int up1, int down1, int down2);

    public static GradeConditon GetGradeConditon(int grade)
    {
        foreach (var (from, to, rule) in GradeRules)
            if (grade >= from && grade <= to)
                return rule;
        Log.Info($"GetGradeConditon error grade is: {grade}");
        return default;
    }

    /// <param name="grade">The player's grade.</param>
    /// <param name="renzheng">The player's certification.</param>
    public static GradeConditon GetGradeConditon(int grade, int renzheng) => grade != NineDan ? GetGradeConditon(grade) : renzheng switch
    {
        < 1 => new(20, 0, 0, 0, 13),
        2 => new(20, 0, 0, 0, 0),
        _ => new(20, 0, 0, 0, 15),
    };

    /// <summary>
    /// Enough wins or losses among the latest ranked games change the grade. Counting then starts afresh, unless the games left in the
    /// window may still give the second grade: so many results stay that only those are missing which it takes.
    /// </summary>
    public static (int Grade, string Recent) AfterRankedGame(int grade, string recent, bool hasWon)
    {
        var (rule, result) = (GetGradeConditon(grade), hasWon ? '1' : '0');
        recent = Latest(recent + result, rule.basic);
        var (one, two) = Thresholds(rule, result);
        if (one == 0 || recent.Count(game => game == result) < one)
            return (grade, WithoutSpentRun(recent, rule));

        grade += hasWon ? 1 : -1;
        if (two == 0)
            return (grade, "");
        var (next, missing, left) = (GetGradeConditon(grade), two - one, rule.basic - recent.Length);
        var kept = Thresholds(next, result).One - missing;
        return (grade, kept > 0 && missing <= left ? new string(result, kept) + new string(Spent, next.basic - left - kept) : "");
    }

    /// <summary>How many more games with this result reach the threshold; each pushes the oldest out of a full window.</summary>
    public static int GetUpDownNum(string recent, int window, int threshold, char result)
    {
        recent = Latest(recent, window);
        for (var more = 1; threshold > 0 && more <= threshold + 1; more++)
        {
            recent = Latest(recent + result, window);
            if (recent.Count(game => game == result) >= threshold)
                return more;
        }
        return 0;
    }

    /// <summary>The same for the two grades that only a window not yet full can give.</summary>
    public static int GetUpDownTwoGrade(string recent, int window, int threshold, char result)
    {
        var missing = Math.Max(1, threshold - recent.Count(game => game == result));
        return threshold > 0 && missing <= window - recent.Length ? missing : 0;
    }

    public static int GetRecentWin(string recent) => recent.Count(game => game == '1');

    public static int GetRecentLost(string recent) => recent.Count(game => game == '0');

    static (int One, int Two) Thresholds(GradeConditon rule, char result) => result == '1' ? (rule.up2, rule.up1) : (rule.down2, rule.down1);

    /// <summary>A run that has given a grade is forgotten once it can't give the second one any more.</summary>
    static string WithoutSpentRun(string recent, GradeConditon rule) =>
        recent.LastIndexOf(Spent) is >= 0 and var last
        && Thresholds(rule, recent[0]).One - recent.Count(game => game == recent[0]) > rule.basic - recent.Length
            ? recent[(last + 1)..]
            : recent;

    static string Latest(string recent, int window) => recent.Length > window ? recent[^window..] : recent;
}
