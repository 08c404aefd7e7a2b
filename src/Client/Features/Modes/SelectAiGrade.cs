using proto.ai_svr;

namespace Mochuan.Client.Features.Modes;

/// <summary>Chooses the AI's grade among the bands of one board size.</summary>
public static class SelectAiGrade
{
    /// <param name="callBack">Gets the first grade of the chosen band.</param>
    /// <param name="showIndex">The grade chosen so far.</param>
    public static void Show(Action<int> callBack, List<GradeName> bands, bool isChizhi, int showIndex) => SelectAiRule.Show(
        StrUtil.GetStr("棋力"),
        index => callBack(bands[index].grade_begin ?? 0),
        [.. bands.Select(band => DisplayText(band, isChizhi))],
        bands.FindIndex(band => band.grade_begin == showIndex));

    /// <param name="isChizhi">In the capture game grades mean nothing: bands go by their names alone.</param>
    public static string DisplayText(GradeName band, bool isChizhi)
    {
        var name = StrUtil.GetStr(band.name ?? "");
        var (begin, end) = (UIHelper.GetGradeString(band.grade_begin ?? 0), UIHelper.GetGradeString(band.grade_end ?? 0));
        return isChizhi ? name : StrUtil.GetStr("{0}({1})", name, begin == end ? begin : $"{begin}-{end}");
    }
}
