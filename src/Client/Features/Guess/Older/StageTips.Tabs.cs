namespace Mochuan.Client.Features.Guess;

public static partial class StageTips
{
    /// <summary>Of each tab in the older art, plain and while its stage runs: "x|width|x of the label".</summary>
    static readonly (string Plain, string Running)[]
        fixedPlaces = [("-188|250|15", "-188|250|15"), ("-2|250|0", "0|250|0"), ("182|250|-16", "182|250|-16")],
        sectionPlaces = [("-208|210|23", "-180|266|95"), ("-2|210|0", "0|266|27.51"), ("202|210|0", "173|266|29")];

    /// <summary>Three tabs for the older art, each "x|width|x|text" plain and again while its stage runs. Fixed stages fill what the server leaves.</summary>
    public static string[] GetTipInfos() =>
    [
        .. LeagcyTipInfos.Select((tip, place) =>
            GuessData.Inst.ServerSections.ElementAtOrDefault(place) is { } section ? Tip(place, sectionPlaces[place], section) : tip),
    ];

    /// <summary>The tips of the fixed stages. Only the middle tab has two lines.</summary>
    public static string[] LeagcyTipInfos =>
        [.. StakeSums.FixedSections.Select((section, place) => Tip(place, fixedPlaces[place], section, hasTwoLines: place == 1))];

    static string Tip(int stage, (string Plain, string Running) places, proto.game.SupportSection section, bool hasTwoLines = false)
    {
        var label = Label(stage, section);
        return $"{places.Plain}|{StrUtil.GetStr("区间{0}", stage + 1)}|{places.Running}|{(hasTwoLines ? label.Replace("(", "\r\n(") : label)}";
    }
}
