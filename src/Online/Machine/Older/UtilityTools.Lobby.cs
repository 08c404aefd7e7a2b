namespace Mochuan.Online;

public static partial class UtilityTools
{
    static readonly TimeSpan Beijing = TimeSpan.FromHours(8);

    /// <summary>Unix seconds of a time on a clock in Beijing.</summary>
    public static int GetCreatetime(DateTime time) => (int)Math.Round((time - DateTime.UnixEpoch - Beijing).TotalSeconds);

    /// <summary>Whether this time has been reached.</summary>
    public static bool IsFirstNumberIsBigger(long nowTime, long targetTime) => nowTime - targetTime >= 0;

    /// <summary>A preference that belongs to the owner's class.</summary>
    public static int GetIntValue(object owner, string key, int fallback) => World.Current.Preferences.GetInt(owner.GetType().Name + key, fallback);

    public static void SetIntValue(object owner, string key, int value) => World.Current.Preferences.SetInt(owner.GetType().Name + key, value);

    /// <summary>Takes the markup out of a name, so that nobody's name draws pictures in a chat line.</summary>
    public static string FilterChatSpecial(string str)
    {
        var result = new StringBuilder(str);
        for (var i = 0; i + 1 < str.Length; i++)
            if (str[i] == '[' && !ProfileTerms.IsEastAsian(str[i + 1]))
                result[i] = '*';
        return result.ToString();
    }

    public static string GetMD5String(string input) => MD5_32(input);

    /// <summary>Marks with "1" where two positions differ.</summary>
    public static string XorTrendStr(string orginalPieces, string trendStr)
    {
        if (trendStr.Length < orginalPieces.Length)
            Log.Error($"XorTrendStr exception: {trendStr.Length} points for {orginalPieces.Length}");
        return string.Concat(orginalPieces.Zip(trendStr, (one, other) => one == other ? '0' : '1'));
    }
}
