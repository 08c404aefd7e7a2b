namespace Mochuan.Rules;

/// <summary>Grades as the older lobby shows them, and what its players need for another one, by results that its servers write in their own way.</summary>
public static partial class UIHelper
{
    /// <summary>Added to the grade of a certified amateur, whose 9 dan (26) then counts as professional (108).</summary>
    const int CertifiedOffset = ProfessionalNineDan - NineDan;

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

    /// <summary>The grade of a player of the children's league, whose ranks go further down than the service's own.</summary>
    public static string GetTransferGradeString(int grade)
    {
        var table = ExcelDataMgr.LoadExcelFormTxt("TranferZantroGrade");
        var (ofChildren, ofService) = (table["少儿围棋级别"], table["对应墨川围棋级别"]); // Not shown
        var row = ofChildren.FirstOrDefault(cell => int.Parse(cell.Value, CultureInfo.InvariantCulture) == grade).Key;
        return GetGradeString(row is null ? grade : int.Parse(ofService[row], CultureInfo.InvariantCulture));
    }

    /// <summary>In a game with the handicap of one move, black is shown a grade stronger and white a grade weaker.</summary>
    public static string GetEduPlayerGradeString(int color, int ruleHandicap, int grade)
    {
        if (ruleHandicap != 1)
            return GetGradeString(grade);
        var shown = color == 1 ? grade + 1 : grade - 1;
        return color != 1 && shown < 1 ? StrUtil.GetStr("18级") : GetGradeString(shown);
    }
}
