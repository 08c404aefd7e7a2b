namespace Mochuan.Rules;

/// <summary>Every text a player sees passes through here: written in Simplified Chinese, shown in the interface language.</summary>
public static class StrUtil
{
    /// <summary>In this language the table is never read.</summary>
    const UILanguage Written = UILanguage.ChineseSimplified;

    static TranslationTable Table => World.Current.Single<TranslationTable>();

    /// <summary>Never fails: a text without a translation is shown as written.</summary>
    public static string GetStr(string text) => Translate(text, []);

    public static string GetStr(string text, params object?[] args)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, Translate(text, args), args);
        }
        catch (FormatException)
        {
            World.Fault($"The placeholders of a text or its translation do not fit the arguments: {text}");
        }
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>For a text that is chosen only while the client runs.</summary>
    public static string GetStrVariable(string text) => GetStr(text);

    public static UILanguage GetI18NType() => LanguageLoader.GetDeviceLanguage();

    /// <summary>For texts that are put together before they are shown, and for those that servers send.</summary>
    public static string FMMatchUserLanguage(string text) =>
        GetI18NType() is var language and not Written ? Table.FMMatching(language, text) : text;

    static string Translate(string text, object?[] args) =>
        GetI18NType() is var language and not Written ? Table.FindFromDic(text, language, args) : text;
}
