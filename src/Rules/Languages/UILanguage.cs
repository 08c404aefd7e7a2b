namespace Mochuan.Rules;

/// <summary>The interface languages, by the numbers under which the choice is stored.</summary>
public enum UILanguage
{
    English = 10,
    Japanese = 22,
    Korean = 23,
    ChineseSimplified = 40,
    ChineseTraditional = 41,
}
