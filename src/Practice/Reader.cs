namespace Mochuan.Practice;

/// <summary>Somebody whom the service writes to, in the language that their client has named.</summary>
public readonly record struct Reader(long LanguageCode)
{
    /// <summary>In the order of their codes.</summary>
    static readonly (UILanguage Language, string Tag)[] Languages =
    [
        (UILanguage.ChineseSimplified, "zh-CN"), (UILanguage.ChineseTraditional, "zh-TW"), (UILanguage.Korean, "ko"),
        (UILanguage.Japanese, "ja"), (UILanguage.English, "en"),
    ];

    (UILanguage Language, string Tag) Known => Languages[LanguageCode >= 0 && LanguageCode < Languages.Length ? LanguageCode : 0];

    /// <summary>What a web page calls the language.</summary>
    public string Tag => Known.Tag;

    public bool ReadsEnglish => Known.Language == UILanguage.English;

    public string Translate(string text) => World.Current.Single<TranslationTable>().FindFromDic(text, Known.Language);

    public string? NameOf(Account? player) => ReadsEnglish ? player?.GlobalName : player?.Nickname;
}
