namespace Mochuan.Practice.Accounts;

/// <summary>Whether people could take a name for another one, or for the service's own.</summary>
static class Names
{
    /// <summary>Each of these looks like the letter behind it.</summary>
    static readonly Dictionary<char, char> Twins =
        "0o1lilニ二ロ口カ力エ工ハ八タ夕ト卜ー一ヘへリりベべペぺ".Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]); // Not shown

    /// <summary>What the service calls itself and its players, in any language.</summary>
    static readonly string[] OwnWords =
    [
        "系统", "官方", "公式", "管理员", "网管", "客服", "陪练", "墨川", // Not shown
        "系統", "管理員", "網管", "陪練", "システム", "管理者", "시스템", "운영자", "관리자", // Not shown
    ];

    static readonly string[] OwnNames =
        [.. new[] { "system", "admin", "administrator", "official", "service", "moderator", "mochuan" }.Select(Look)];

    public static bool LookAlike(string one, string other) => Look(one) == Look(other);

    public static bool IsTheServices(string name) =>
        Array.Exists(OwnWords, word => name.Contains(word, StringComparison.Ordinal)) || OwnNames.Contains(Look(name.TrimEnd([.. "0123456789 "])));

    /// <summary>The same text for names that are hard to tell apart.</summary>
    static string Look(string name) =>
        string.Concat(name.ToLowerInvariant().Where(letter => letter is not (' ' or '・')).Select(letter => Twins.GetValueOrDefault(letter, letter)));
}
