namespace Mochuan.Rules;

/// <summary>What sets an interface language apart. A further language is one more row, and its column in the table of texts.</summary>
/// <param name="Type">Its number in the preferences, which is free to choose, and its word among the start options.</param>
/// <param name="Code">Its number in messages: the services must know it.</param>
/// <param name="Name">What it calls itself.</param>
/// <param name="Column">Its column in the table of texts.</param>
/// <param name="Tag">What web pages call it.</param>
/// <param name="Ending">Follows the names of attributes in which a service sends a text in this language.</param>
/// <param name="HasWideLetters">Whether its letters fill a square each, so that they can also stand below one another, and count in ten thousands.</param>
/// <param name="KeepsChineseNames">Whether a player is shown by his name in Chinese characters although he has a global one.</param>
/// <param name="Serif">Its fonts, the best first: Noto, then what comes with macOS and with Windows. The Noto of Windows varies in weight, and its letters are set too tight: it is among the last.</param>
/// <param name="Sans">The same without serifs.</param>
/// <remarks>The same character looks different in Chinese, Japanese and Korean print. The first font that is there draws all that it has.
/// The Chinese serifs of Windows are hairlines in one weight, made for small print: headings there have none. It has those of Japanese and Korean
/// only where they are its own language.</remarks>
public sealed record Language(
    UILanguage Type, int Code, string Name, string Column, string Tag, string Ending, bool HasWideLetters, bool KeepsChineseNames, string Serif, string Sans)
{
    /// <summary>In the order in which they are offered. The texts in the code are written in the first.</summary>
    public static IReadOnlyList<Language> All { get; } =
    [
        new(UILanguage.ChineseSimplified, 0, "简体中文", "SimplifiedChinese", "zh-CN", "", HasWideLetters: true, KeepsChineseNames: true,
            "Noto Serif CJK SC, Songti SC, Microsoft YaHei UI, Noto Serif SC",
            "Noto Sans CJK SC, PingFang SC, Microsoft YaHei UI, Noto Sans SC"),
        new(UILanguage.ChineseTraditional, 1, "繁體中文", "TraditionalChinese", "zh-TW", "_T", HasWideLetters: true, KeepsChineseNames: true,
            "Noto Serif CJK TC, Songti TC, Microsoft JhengHei UI, Noto Serif TC",
            "Noto Sans CJK TC, PingFang TC, Microsoft JhengHei UI, Noto Sans TC"),
        new(UILanguage.Japanese, 3, "日本語", "Japan", "ja", "_J", HasWideLetters: true, KeepsChineseNames: true,
            "Noto Serif CJK JP, Hiragino Mincho ProN, Yu Mincho, Noto Serif JP, Yu Gothic UI",
            "Noto Sans CJK JP, Hiragino Sans, Yu Gothic UI, Noto Sans JP"),
        new(UILanguage.Korean, 2, "한국어", "Korea", "ko", "_K", HasWideLetters: true, KeepsChineseNames: true,
            "Noto Serif CJK KR, AppleMyungjo, Batang, Noto Serif KR, Malgun Gothic",
            "Noto Sans CJK KR, Apple SD Gothic Neo, Malgun Gothic, Noto Sans KR"),
        new(UILanguage.English, 4, "English", "English", "en", "_E", HasWideLetters: false, KeepsChineseNames: false,
            "Noto Serif CJK SC, Songti SC, Cambria, Noto Serif SC",
            "Noto Sans CJK SC, PingFang SC, Microsoft YaHei UI, Noto Sans SC"),
    ];

    public static Language Current => Of(LanguageLoader.GetDeviceLanguage());

    public bool IsChinese => Type is UILanguage.ChineseSimplified or UILanguage.ChineseTraditional;

    /// <summary>The first where a stored number names none.</summary>
    public static Language Of(UILanguage type) => All.FirstOrDefault(language => language.Type == type) ?? All[0];

    /// <summary>The first where a message names none.</summary>
    public static Language OfCode(long code) => All.FirstOrDefault(language => language.Code == code) ?? All[0];
}
