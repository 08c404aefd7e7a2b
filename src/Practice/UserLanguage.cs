namespace Mochuan.Practice;

/// <summary>The language that a client has named, in which the service writes to its user.</summary>
public readonly record struct UserLanguage(long Code)
{
    Language Known => Language.OfCode(Code);

    /// <summary>What a web page calls the language.</summary>
    public string Tag => Known.Tag;

    /// <inheritdoc cref="Language.KeepsChineseNames"/>
    public bool KeepsChineseNames => Known.KeepsChineseNames;

    public string Translate(string text) => World.Current.Single<TranslationTable>().FindFromDic(text, Known.Type);

    public string Translate(string text, params object?[] args) =>
        string.Format(CultureInfo.InvariantCulture, World.Current.Single<TranslationTable>().FindFromDic(text, Known.Type, args), args);

    /// <summary>What the engine calls a lead, in this reader's unit.</summary>
    public double Lead(double points) => UIHelper.Lead(points, Known.Type);

    public string Cash(long hundredths, string? currency) => Prices.Cash(hundredths, currency, Known.Type);

    /// <summary>As the client shows names: a nickname in Chinese characters gives way to the global name where the language does not keep it.</summary>
    public string? NameOf(Account? player) =>
        player is { IsHouse: true } ? Translate(player.Nickname)
        : !KeepsChineseNames && player is { GlobalName.Length: > 0 } && player.Nickname.Any(TranslationTable.IsChineseChar) ? player.GlobalName
        : player?.Nickname;
}
