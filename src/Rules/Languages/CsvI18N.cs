namespace Mochuan.Rules;

/// <summary>One text in the five languages. The Simplified Chinese one is its key.</summary>
public sealed record CsvI18N(string SimplifiedChinese, string TraditionalChinese, string Japan, string Korea, string English)
{
    /// <summary>Empty where the text is not translated.</summary>
    public string In(UILanguage language) => language switch
    {
        UILanguage.English => English,
        UILanguage.Japanese => Japan,
        UILanguage.Korean => Korea,
        UILanguage.ChineseTraditional => TraditionalChinese,
        _ => SimplifiedChinese,
    };
}
