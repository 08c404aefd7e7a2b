namespace Mochuan.Client.Features.Records;

/// <summary>What the user types about a game recorded by hand.</summary>
public sealed record RecordDetails(string BlackName, string WhiteName, string Title)
{
    const int LongestName = 15;

    /// <summary>Why the names cannot be uploaded; empty where they can. Any title will do.</summary>
    public string Complaint =>
        ComplianceTesting(BlackName) is { Length: > 0 } black ? StrUtil.GetStr("黑方") + black
        : ComplianceTesting(WhiteName) is { Length: > 0 } white ? StrUtil.GetStr("白方") + white
        : "";

    public static RecordDetails Of(Game game) => new(game.blackPlayer.nickname, game.whitePlayer.nickname, game.gameName);

    public static string ComplianceTesting(string name) =>
        name.Length == 0 || name.Any(char.IsWhiteSpace) ? StrUtil.GetStr("不能为空或包含空格")
        : name.Length > LongestName ? StrUtil.GetStr("不能超过15个字符")
        : !name.All(char.IsLetterOrDigit) ? StrUtil.GetStr("不能包含特殊字符")
        : "";

    public void WriteTo(Game game) =>
        (game.blackPlayer, game.whitePlayer, game.gameName) = (new() { nickname = BlackName }, new() { nickname = WhiteName }, Title);
}
