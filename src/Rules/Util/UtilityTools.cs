using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Mochuan.Rules;

/// <summary>Small services that everybody needs: the clock and its texts, the version, checks of names.</summary>
public static partial class UtilityTools
{
    /// <summary>A build for the store of that name leaves out what the store forbids.</summary>
    public static bool IsGooglePlayChannel => false;

    /// <summary>Leaves out the gifts to champions.</summary>
    public static bool IsChampionBlocked => ServiceSettings.Inst.IsChampionBlocked;

    public static string CurVersion { get; } = typeof(UtilityTools).Assembly.GetName().Version!.ToString(3);

    /// <summary>The distribution channel that servers count this client under.</summary>
    public static int CurChannelId => ServiceSettings.Inst.Channel;

    /// <summary>Unix seconds, to the nearest.</summary>
    public static long GetTotalSeconds() => (long)Math.Round((World.Current.Now - DateTimeOffset.UnixEpoch).TotalSeconds);

    public static long GetTimeStamp() => GetTotalSeconds();

    public static string GetTimeStampString() => GetTotalSeconds().ToString(CultureInfo.InvariantCulture);

    /// <summary>Unix seconds, rounded down.</summary>
    public static long GetUtcTimeStamp() => World.Current.Now.ToUnixTimeSeconds();

    public static long GetUTCTimeStampSecond() => GetUtcTimeStamp();

    /// <summary>Unix milliseconds, to the nearest.</summary>
    public static long GetMillSecondsTimeStamp() => (long)Math.Round((World.Current.Now - DateTimeOffset.UnixEpoch).TotalMilliseconds);

    /// <summary>Milliseconds, in spite of its name.</summary>
    public static long GetTotalSecondsLong() => GetMillSecondsTimeStamp();

    // Every time is shown as the reader's own clock has it.

    public static string GetDateTime(long timestamp) => Write(CommonTool.UnixToDataTime(timestamp), "yyyy/MM/dd HH:mm");

    /// <summary>Today's times without their date.</summary>
    public static string GetDetailTime(long timestamp)
    {
        var time = CommonTool.UnixToDataTime(timestamp);
        return DateOnly.FromDateTime(time) == World.Current.Today ? StrUtil.GetStr("今天") + GetClockTime(timestamp) : Write(time, "yyyy-MM-dd  HH:mm");
    }

    public static string GetClockTime(long timestamp) => Write(CommonTool.UnixToDataTime(timestamp), "HH:mm");

    public static string ChangeTimeStampToYMD(long timestamp) => Write(CommonTool.UnixToDataTime(timestamp), "yyyy-MM-dd");

    /// <summary>The time on this machine's clock, whatever its zone.</summary>
    public static DateTime ConvertUTCToBeiJingTimeZoneDatetime(double utc) => CommonTool.UnixToDataTime((long)utc);

    /// <summary>Other addresses could start programs or read files.</summary>
    public static bool IsWebAddress(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "https" or "http";

    /// <summary>Opens a web address in the system's browser; false where there is none.</summary>
    public static bool OpenURL(string url)
    {
        if (!IsWebAddress(url))
        {
            Log.Error("OpenURL: not a web address");
            return false;
        }
        try
        {
            Process.Start(new ProcessStartInfo(new Uri(url).AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Error($"OpenURL: no browser: {error.Message}");
            return false;
        }
    }

    /// <summary>Whether the text holds anything but letters and digits of the languages that names may be written in.</summary>
    public static bool CheckSpecial(string str) => !str.All(letter => char.IsAsciiLetterOrDigit(letter) || IsEastAsian(letter));

    /// <summary>Marks with "1" where two positions differ.</summary>
    public static string XorTrendStr(string orginalPieces, string trendStr)
    {
        if (trendStr.Length < orginalPieces.Length)
            Log.Error($"XorTrendStr exception: {trendStr.Length} points for {orginalPieces.Length}");
        return string.Concat(orginalPieces.Zip(trendStr, (one, other) => one == other ? '0' : '1'));
    }

    /// <summary>Replaces what the problems' own character set, GB2312, cannot hold by "?".</summary>
    public static string gb2312_utf8(string text)
    {
        var gb2312 = CodePagesEncodingProvider.Instance
            .GetEncoding("gb2312", EncoderFallback.ReplacementFallback, DecoderFallback.ReplacementFallback)!;
        return gb2312.GetString(gb2312.GetBytes(text));
    }

    static string Write(DateTime time, string form) => time.ToString(form, CultureInfo.InvariantCulture);

    /// <summary>Hiragana, katakana, Chinese characters and Hangul.</summary>
    static bool IsEastAsian(char letter) => letter is (>= '\u3040' and <= '\u30FF') or (>= '\u4E00' and <= '\u9FA5') or (>= '\uAC00' and <= '\uD7A3');
}
