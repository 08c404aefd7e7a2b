namespace Mochuan.Client.App;

/// <summary>A link that somebody has shared. It is never visited: only the fields of its query are read.</summary>
public sealed record AppLink(string Query)
{
    /// <summary>The field in which invitations travel.</summary>
    public const string GameData = "gamedata";

    const int Longest = 8192;

    /// <summary>The value of a field; empty when the link has none.</summary>
    public string this[string field] => Uri.UnescapeDataString(Escaped(field));

    /// <summary>The first web address in a text, such as a whole chat message; null when there is none.</summary>
    public static AppLink? Find(string? text) =>
        text is { Length: <= Longest } && Array.Find(text.Split(null), UtilityTools.IsWebAddress) is { } address
            ? new AppLink(address.Split('#')[0].Split('?', 2).ElementAtOrDefault(1) ?? "")
            : null;

    /// <summary>The host hands over the invitation alone, escaped or not.</summary>
    public static AppLink Carrying(string gamedata) => new($"{GameData}={Uri.EscapeDataString(Uri.UnescapeDataString(gamedata))}");

    /// <summary>The value as it stands in the link.</summary>
    public string Escaped(string field) =>
        Array.Find(Query.Split('&'), pair => pair.StartsWith(field + "=", StringComparison.Ordinal))?[(field.Length + 1)..] ?? "";
}
