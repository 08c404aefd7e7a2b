using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>Reads the parts of a coach's report that come in more than one form.</summary>
public static class CoachReport
{
    /// <summary>In the order of the grades, from the best.</summary>
    static readonly string[][] GradeWords = [["最佳", "Best"], ["优秀", "Excellent"], ["良好", "Good"], ["不佳", "Poor"], ["失误", "Mistake", "Blunder"]];

    /// <summary>Ordered by move; the later of two entries for a move counts, and those without a move follow the last.</summary>
    public static List<WinRateCurveData> BuildAiCoachWinrateCurveSequence(List<WinRateCurveData> entries)
    {
        var numbered = entries.Where(entry => entry.hand > 0).GroupBy(entry => entry.hand, (_, same) => same.Last()).OrderBy(entry => entry.hand).ToList();
        var next = (numbered.LastOrDefault()?.hand ?? 0) + 1;
        var others = entries.Where(entry => entry.hand is null)
            .Select((entry, index) => new WinRateCurveData { hand = next + index, winrate = entry.winrate, score = entry.score });
        return [.. numbered.Concat(others).Where(entry => entry.winrate is not null)];
    }

    public static PerformLevelItemData PerformLevel(AICoachReportFaHui row) => new(
        Grade(row.fa_hui_tag), row.black_hand ?? 0, NormalizeAiCoachPerformRate(row.black_rate), row.white_hand ?? 0, NormalizeAiCoachPerformRate(row.white_rate))
    {
        OtherName = KnownGrade(row.fa_hui_tag) is null && row.fa_hui_tag is { Length: > 0 } name ? name : null,
    };

    /// <summary>A share comes as a fraction or as a percentage.</summary>
    public static float NormalizeAiCoachPerformRate(float? rate) => Math.Clamp((rate > 1 ? rate / 100 : rate) ?? 0, 0, 1);

    public static int Grade(string? tag) => KnownGrade(tag) ?? MoveGrade.Best;

    /// <summary>A grade is named by its number or by a word.</summary>
    static int? KnownGrade(string? tag) => int.TryParse(tag, out var grade) && MoveGrade.All.Contains(grade) ? grade
        : Array.FindIndex(GradeWords, words => words.Any(word => tag?.Contains(word, StringComparison.OrdinalIgnoreCase) == true)) is >= 0 and var place
            ? MoveGrade.Best + place
            : null;
}
