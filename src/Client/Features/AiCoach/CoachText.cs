using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>How the coach's texts and pictures are shown.</summary>
public static class CoachText
{
    const int Peak = 10;

    static readonly (string Picture, string Words)[] States =
        [("peak", "胜势"), ("lead", "大优势"), ("edge", "小优势"), ("even", "均势"), ("behind", "劣势"), ("lost", "败势")];

    /// <summary>A state that has no picture of its own looks even.</summary>
    public static (string Picture, string Words) State(int? state) => state - Peak is >= 0 and < 6 and var index ? States[index] : States[3];

    public static string Markup(IEnumerable<ColorString> parts) => string.Concat(parts.Select(part =>
    {
        var text = part.size > 0 ? $"[size={part.size}]{part.desc}[/size]" : part.desc;
        text = part.color is { } color ? $"[color=#{color:X6}]{text}[/color]" : text;
        return part.bold == true ? $"[b]{text}[/b]" : text;
    }));

    /// <summary>True for each win among a player's latest games; draws are left out.</summary>
    public static List<bool> Results(string? lastPerf) => [.. (lastPerf ?? "").Where(game => game != '=').Select(game => game is '1' or '+')];

    public static string Record(int wins, int losses) => StrUtil.GetStr("{0}胜{1}负", wins, losses);
}
