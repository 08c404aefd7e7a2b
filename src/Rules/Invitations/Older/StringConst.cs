namespace Mochuan.Rules;

/// <summary>The choices of a friendly game's settings, in the order of their lists.</summary>
public static class StringConst
{
    /// <summary>Main time.</summary>
    public static string[] jushiStringList => Count("{0}分钟", 1, 5, 10, 15, 20, 30, 40, 60, 90);

    /// <summary>Length of a byo-yomi period.</summary>
    public static string[] dumiaoStringList => Count("{0}秒", 15, 20, 30, 40, 60);

    /// <summary>Number of byo-yomi periods.</summary>
    public static string[] dumiaotimeStringList => Count("{0}次", 1, 3, 5, 10);

    /// <summary>The index is the handicap.</summary>
    public static string[] qifenStringList => [.. Texts("分先", "让先"), .. Count("让{0}子", 2, 3, 4, 5, 6, 7, 8, 9)];

    /// <summary>Who plays black.</summary>
    public static string[] zhiqiStringList => Texts("猜先", "我方执黑", "我方执白");

    public static string[] PKDroupStringList => Texts("友谊赛", "升降级");

    static string[] Texts(params string[] texts) => [.. texts.Select(text => StrUtil.GetStr(text))];

    static string[] Count(string text, params int[] numbers) => [.. numbers.Select(number => StrUtil.GetStr(text, number))];
}
