namespace Mochuan.Drawing;

/// <summary>The fonts of an interface language, the best first: Noto, then what comes with macOS and with Windows.</summary>
/// <remarks>The same character looks different in Chinese, Japanese and Korean print. The first font that is there draws all that it has.
/// Windows has the serifs of Traditional Chinese, Japanese and Korean only where they are its own language.</remarks>
public sealed record Faces(string Serif, string Sans)
{
    public static Faces Of(UILanguage language) => language switch
    {
        UILanguage.ChineseSimplified => new(
            "Noto Serif CJK SC, Noto Serif SC, Songti SC, SimSun",
            "Noto Sans CJK SC, Noto Sans SC, PingFang SC, Microsoft YaHei UI"),
        UILanguage.ChineseTraditional => new(
            "Noto Serif CJK TC, Noto Serif TC, Songti TC, PMingLiU, Microsoft JhengHei UI",
            "Noto Sans CJK TC, Noto Sans TC, PingFang TC, Microsoft JhengHei UI"),
        UILanguage.Japanese => new(
            "Noto Serif CJK JP, Noto Serif JP, Hiragino Mincho ProN, Yu Mincho, Yu Gothic UI",
            "Noto Sans CJK JP, Noto Sans JP, Hiragino Sans, Yu Gothic UI"),
        UILanguage.Korean => new(
            "Noto Serif CJK KR, Noto Serif KR, AppleMyungjo, Batang, Malgun Gothic",
            "Noto Sans CJK KR, Noto Sans KR, Apple SD Gothic Neo, Malgun Gothic"),
        _ => new(
            "Noto Serif CJK SC, Noto Serif SC, Songti SC, Cambria",
            "Noto Sans CJK SC, Noto Sans SC, PingFang SC, Microsoft YaHei UI"),
    };
}
