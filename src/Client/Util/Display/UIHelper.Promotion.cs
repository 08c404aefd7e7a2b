namespace Mochuan.Client.Util;

public static partial class UIHelper
{
    /// <summary>Added to the grade of a certified amateur, whose 9 dan (26) then counts as professional (108).</summary>
    const int CertifiedOffset = ProfessionalNineDan - NineDan;

    public const int NineDan = 26, TenDan = 27, HighestAmateurDan = 35, ProfessionalNineDan = 108;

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

    /// <summary>Fills in what a player needs: wins for two grades and for one, losses for one grade and for two.</summary>
    public static void GetCurrentGradeConditon(int grade, string recent, short[] condition, int occupation)
    {
        Array.Clear(condition, 0, 4);
        if (grade is > ProfessionalNineDan or (>= TenDan and <= HighestAmateurDan))
            return;
        if (occupation >= 1)
            grade += CertifiedOffset;

        var rule = GetGradeConditon(grade);
        var isFull = recent.Length >= rule.basic;
        var mayRise = grade is not (NineDan or ProfessionalNineDan);
        short Needed(int threshold, string wanted) => (short)Math.Max(0, GetNumFlag(recent, rule.basic, threshold, wanted));
        short BeforeFull(short needed) => isFull || recent.Length + needed >= rule.basic ? (short)0 : needed;

        if (mayRise)
        {
            condition[0] = BeforeFull(Needed(rule.up1, "1+"));
            condition[1] = Needed(rule.up2, "1+");
        }
        condition[2] = Needed(rule.down2, "2-");
        condition[3] = BeforeFull(Needed(rule.down1, "2-"));
    }

    /// <summary>The number of results, then 1 for each win and 2 for each loss.</summary>
    public static void GetRecentPerf(string? recent, short[]? target)
    {
        if (recent is null || target is not { Length: > 0 })
            return;
        recent = Latest(recent, target.Length - 1);
        target[0] = (short)recent.Length;
        for (var i = 0; i < recent.Length; i++)
            if (recent[i] is '+' or '1')
                target[i + 1] = 1;
            else if (recent[i] is '-' or '0')
                target[i + 1] = 2;
    }

    public static int GetRecentWin(string recent) => recent.Count(game => game == '1');

    public static int GetRecentLost(string recent) => recent.Count(game => game == '0');

    static string Latest(string recent, int window) => recent.Length > window ? recent[^window..] : recent;

    /// <summary>The threshold less the marked results that count towards it, games not yet played counting as wanted.</summary>
    /// <param name="recent">The results, oldest first.</param>
    /// <param name="window">So many of the latest count.</param>
    /// <param name="threshold">How many are needed.</param>
    /// <param name="wanted">The two ways in which the wanted result is written; only the second is a mark.</param>
    static int GetNumFlag(string recent, int window, int threshold, string wanted)
    {
        recent = Latest(recent, window);
        for (var length = recent.Length; length > 0; length--)
        {
            var latest = recent[^length..];
            var marked = latest.Count(game => game == wanted[1]);
            if (marked > 0 && latest.Count(wanted.Contains) + window - length >= threshold)
                return threshold - marked;
        }
        return threshold;
    }
}
