namespace Mochuan.Rules;

/// <summary>One text in all languages, in the order of <see cref="Language.All"/>. The Simplified Chinese one is its key.</summary>
public sealed record CsvI18N(IReadOnlyList<string> Texts)
{
    public string SimplifiedChinese => Texts[0];

    /// <summary>Empty where the text is not translated.</summary>
    public string In(UILanguage language)
    {
        for (var at = 1; at < Texts.Count; at++)
            if (Language.All[at].Type == language)
                return Texts[at];
        return SimplifiedChinese;
    }
}
