using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>How the coach's texts and pictures are shown.</summary>
public static class CoachText
{
    const int Peak = 10, TagInk = 0x00183D;
    const int RenewalTipRemainDaysThreshold = 7;

    static readonly (string Picture, string Words)[] States =
        [("peak", "胜势"), ("lead", "大优势"), ("edge", "小优势"), ("even", "均势"), ("behind", "劣势"), ("lost", "败势")];

    public static bool HasPicture(int? state) => state - Peak is >= 0 and < 6;

    /// <summary>A state that has no picture of its own looks even.</summary>
    public static (string Picture, string Words) State(int? state) => HasPicture(state) ? States[state!.Value - Peak] : States[3];

    public static string Markup(IEnumerable<ColorString> parts) => string.Concat(parts.Select(part =>
    {
        var text = part.size > 0 ? $"[size={part.size}]{part.desc}[/size]" : part.desc;
        text = part.color is { } color ? $"[color=#{color:X6}]{text}[/color]" : text;
        return part.bold == true ? $"[b]{text}[/b]" : text;
    }));

    /// <summary>True for each win among a player's latest games; draws are left out.</summary>
    public static List<bool> Results(string? lastPerf) => [.. (lastPerf ?? "").Where(game => game != '=').Select(game => game is '1' or '+')];

    public static string Record(int wins, int losses) => StrUtil.GetStr("{0}胜{1}负", wins, losses);

    public static string Recent(string? lastPerf)
    {
        var results = Results(lastPerf);
        return StringHelper.Dotted(StrUtil.GetStr("近{0}场", results.Count), Record(results.Count(won => won), results.Count(won => !won)));
    }

    public static string Chances(AICoachInfo info) => $"{StrUtil.GetStr("预测胜率")} {info.win_rate_desc}";

    public static string Name(proto.ai_coach_svr.UserInfo? user) =>
        UserInfoHelp.GetUserShowName(user?.country ?? 0, user?.user_name ?? "", user?.english_name ?? "");

    /// <summary>For a membership that ends soon or has ended, and does not renew by itself; empty for any other.</summary>
    public static string RenewalTip(GetAiCoachVipInfoResponse? membership, long now)
    {
        if (membership is not { deadline: > 0 and var end, is_ai_coach_subscribe: not true, is_combine_subscribe: not true })
            return "";
        var days = (int)Math.Ceiling((end - (double)now) / TimeSpan.SecondsPerDay);
        var state = days > 0 ? $"{StrUtil.GetStr("AI私教")} {StrUtil.GetStr("剩余{0}天", days)}" : StrUtil.GetStr("AI私教会员已过期");
        return days > RenewalTipRemainDaysThreshold ? "" : $"{state} {RichText.Link(StrUtil.GetStr("续费"))}";
    }

    /// <summary>What the coach has noticed about the opponent, as markup. A warning and an AI player have a picture in front.</summary>
    public static string Tags(List<TagInfo> tags) =>
        tags.Count == 0 ? StrUtil.GetStr("对手:--") : $"{StrUtil.GetStr("对手:[b]")}{StringHelper.Dotted([.. tags.Select(Tag)])}[/b]";

    static string Tag(TagInfo tag)
    {
        var color = tag.pc_color is > 0 and var given ? given : TagInk;
        return $"{Sign(tag.tag_color)}[color=#{color:X6}]{RichText.Escape(tag.desc ?? "")}[/color]";
    }

    /// <summary>The server names a kind of tag by its colour.</summary>
    static string Sign(int? color) => color switch
    {
        1 or 2 => "[img]ui://AiCoach/dog-mistake[/img]",
        11 => "[img]ui://CommonRes/3doge[/img]",
        _ => "",
    };
}
