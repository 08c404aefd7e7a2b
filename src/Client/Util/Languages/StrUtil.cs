using System.Globalization;
using System.Text.RegularExpressions;

namespace Mochuan.Client.Util;

/// <summary>Every text a player sees passes through here: written in Simplified Chinese, shown in the interface language.</summary>
public static partial class StrUtil
{
    static TranslationTable Table => World.Current.Single<TranslationTable>();

    /// <summary>Never fails: a text without a translation is shown as written.</summary>
    public static string GetStr(string text) => Table.FindFromDic(text, GetI18NType());

    public static string GetStr(string text, params object?[] args)
    {
        try
        {
            var filled = string.Format(CultureInfo.InvariantCulture, GetStr(text), args);
            return GetI18NType() == UILanguage.English ? PluralOfOne().Replace(filled, "$1") : filled;
        }
        catch (FormatException)
        {
            Log.Error($"The translation has other placeholders than its text: {text}");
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
    public static string FMMatchUserLanguage(string text) => Table.FMMatching(GetI18NType(), text);

    /// <summary>The table holds one form of each text, and of the five languages only English has a singular.</summary>
    [GeneratedRegex(@"(?<![\w.,/])(1\s(?:AI )?(?:move|win|stone|point|game|day|second|coin|time))s\b")]
    private static partial Regex PluralOfOne();
}
