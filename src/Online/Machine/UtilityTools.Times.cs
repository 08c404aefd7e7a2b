namespace Mochuan.Online;

public static partial class UtilityTools
{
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

    static string Write(DateTime time, string form) => time.ToString(form, CultureInfo.InvariantCulture);
}
