namespace Mochuan.Client.Features.Records;

/// <summary>What the user types about a game recorded by hand.</summary>
public sealed record RecordDetails(string BlackName, string WhiteName, string Title)
{
    const int LongestName = 15;

    /// <summary>What stands between the letters of ordinary names.</summary>
    const string InNames = " '’-.·・";

    /// <summary>Why the names cannot be uploaded; empty where they can. Any title will do.</summary>
    /// <param name="mayBeEmpty">At the start the names may still be unknown.</param>
    public string Complaint(bool mayBeEmpty = false) =>
        ComplianceTesting(BlackName, mayBeEmpty) is { Length: > 0 } black ? StrUtil.GetStr("黑方") + black
        : ComplianceTesting(WhiteName, mayBeEmpty) is { Length: > 0 } white ? StrUtil.GetStr("白方") + white
        : "";

    public static RecordDetails Of(Game game) => new(game.blackPlayer.nickname, game.whitePlayer.nickname, game.gameName);

    public static string ComplianceTesting(string name, bool mayBeEmpty) =>
        name.Length == 0 && !mayBeEmpty ? StrUtil.GetStr("不能为空")
        : name.Length > LongestName ? StrUtil.GetStr("不能超过15个字符")
        : !name.All(letter => char.IsLetterOrDigit(letter) || InNames.Contains(letter)) ? StrUtil.GetStr("不能包含特殊字符")
        : "";

    public void WriteTo(Game game) =>
        (game.blackPlayer, game.whitePlayer, game.gameName) = (new() { nickname = BlackName }, new() { nickname = WhiteName }, Title);
}
