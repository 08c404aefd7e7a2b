namespace Mochuan.Rules;

/// <summary>Which language the client shows, and what it tells servers about it.</summary>
public sealed class LanguageLoader
{
    /// <summary>Holds the number of the chosen language as text; absent until the player chooses one.</summary>
    public const string Preference = "SystemLanguageType";

    static readonly UILanguage? Host = OfLocale(SystemSettings.Locale());

    public static LanguageLoader inst => World.Current.Single<LanguageLoader>();

    /// <summary>The server's switch for the language choice on the login screen and in the settings.</summary>
    public int isShowSelectLanguage { get; set; }

    /// <summary>Empty until the host has told it.</summary>
    public string IAPStoreRegion { get; set; } = "";

    /// <summary>1 when the service counts that store as one abroad.</summary>
    public int is_ios_overseas { get; set; }

    /// <summary>Read anew for every text, so a new choice counts at once.</summary>
    public static UILanguage GetDeviceLanguage() => (UILanguage?)Numbers.Read<int>(World.Current.Preferences.GetText(Preference)) ?? SetSystemLanguage(Host);

    /// <summary>The language offered to a player whose machine speaks this one. English is for those who ask for it.</summary>
    public static UILanguage SetSystemLanguage(UILanguage? host) =>
        host is null or UILanguage.English ? UILanguage.ChineseSimplified : host.Value;

    /// <summary>The name of the interface language.</summary>
    public static string GetDeviceLanguageString() => GetDeviceLanguage().ToString();

    /// <summary>The name of the machine's own language; "Unknown" for one that the client does not speak.</summary>
    public static string GetSystemLanguageString() => Host?.ToString() ?? "Unknown";

    /// <summary>Only the practice service has anything to say in English.</summary>
    public static int GetSeverDefineLanguageCode() =>
        GetDeviceLanguage() == UILanguage.English && !ServiceSettings.Inst.IsPractice ? 0 : Language.Current.Code;

    public static string GetRegion() => "CN";

    /// <summary>The language of a system's locale, such as "ja_JP.UTF-8", "ko-KR" or "zh-Hant-HK"; null for one that the client does not speak.</summary>
    public static UILanguage? OfLocale(string locale) => locale.Split('_', '-', '.') switch
    {
        ["zh", "Hant" or "TW" or "HK" or "MO", ..] => UILanguage.ChineseTraditional,
        [var tongue, ..] => Language.All.FirstOrDefault(language => language.Tag.Split('-')[0] == tongue)?.Type,
        _ => null,
    };
}
