namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Explains the AI's review in groups of numbered points.</summary>
public static class ExplainTipData
{
    /// <summary>The first text of a group names it for the service and is not shown.</summary>
    public static void ShowTip(IEnumerable<IReadOnlyList<string>> strings, string Title) =>
        HelpTips.Show(strings.Where(group => group.Count > 1).Select(Numbered), Title);

    static List<string> Numbered(IReadOnlyList<string> group) =>
        [.. group.Select((point, number) => number == 0 ? "" : StrUtil.GetStr("{0}、{1}", number, point))];
}
