namespace Mochuan.Rules.Model;

/// <summary>How the caption of a commentator's variation notes the AI's judgement, as in "orlen[黑 53.2% | 1.5目]".</summary>
public static partial class WinRateNote
{
    /// <summary>Finds the side, its win rate, and the points that it is ahead by, if they are noted.</summary>
    [GeneratedRegex(@"orlen\s*\[?\s*(?<side>[\u767D\u9ED1])\s*([0-9]+(?:\.[0-9]+)?)%\s*(?:[|\uFF5C]\s*([+-]?[0-9]+(?:\.[0-9]+)?)\u76EE)?\s*\]?")]
    public static partial Regex Note();

    /// <summary>The caption with its note put into words.</summary>
    public static string ReadOut(string caption) =>
        Note().Replace(caption, note => StrUtil.GetStr("{0}胜率{1}%", StrUtil.GetStr(note.Groups["side"].Value), note.Groups[1].Value));
}
