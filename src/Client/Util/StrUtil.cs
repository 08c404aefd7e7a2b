using System.Globalization;

namespace Mochuan.Client.Util;

/// <summary>Every text a player sees passes through here: written in Simplified Chinese, shown in the interface language.</summary>
public static class StrUtil
{
    static TranslationTable Table => World.Current.Single<TranslationTable>();

    /// <summary>Never fails: a text without a translation is shown as written.</summary>
    public static string GetStr(string text) => Table.FindFromDic(text, LanguageLoader.GetDeviceLanguage());

    public static string GetStr(string text, params object?[] args)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, GetStr(text), args);
        }
        catch (FormatException)
        {
            LegacyQivwq.Log.Error($"The translation has other placeholders than its text: {text}");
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

    /// <summary>For texts that are put together before they are shown, and for those that servers send.</summary>
    public static string FMMatchUserLanguage(string text) => Table.FMMatching(LanguageLoader.GetDeviceLanguage(), text);
}
