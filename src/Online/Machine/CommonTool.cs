using System.Net.NetworkInformation;

namespace Mochuan.Online;

/// <summary>Local times, the machine's identity and the text key of a room.</summary>
public static partial class CommonTool
{
    const string DevicePreference = "DeviceID";

    /// <summary>A day from either end of the calendar, which leaves room for every time zone.</summary>
    static readonly long FirstSecond = DateTimeOffset.MinValue.AddDays(1).ToUnixTimeSeconds(), LastSecond = DateTimeOffset.MaxValue.AddDays(-1).ToUnixTimeSeconds();

    static readonly (long Minutes, string Text)[] Spans =
    [
        (365 * 24 * 60, "{0}年"), (30 * 24 * 60, "{0}月"), (7 * 24 * 60, "{0}周"), (24 * 60, "{0}天"), (60, "{0}小时"),
    ];

    public static long DataTimeToUnix(DateTime time) =>
        new DateTimeOffset(DateTime.SpecifyKind(time, DateTimeKind.Local)).ToUnixTimeSeconds();

    public static long DataTimeToUnixNow() => UtilityTools.GetUtcTimeStamp();

    public static DateTime UnixToDataTime(long unixtime) => Moment(unixtime).LocalDateTime;

    /// <summary>A server's seconds as a point in time; beyond the calendar, its end.</summary>
    public static DateTimeOffset Moment(long unixtime) => DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(unixtime, FirstSecond, LastSecond));

    /// <summary>A length of time in its largest unit, such as "3天".</summary>
    public static string FormatToYearMonthDay(long n64Seconds)
    {
        var minutes = n64Seconds / 60;
        foreach (var (unit, text) in Spans)
            if (minutes >= unit)
                return StrUtil.GetStr(text, minutes / unit);
        return StrUtil.GetStr("{0}分钟", minutes);
    }

    /// <summary>Of this profile: two profiles on one machine are two devices to the service.</summary>
    public static string GetDeviceID()
    {
        var preferences = World.Current.Preferences;
        if (!preferences.Has(DevicePreference))
            preferences.SetText(DevicePreference, Guid.NewGuid().ToString("N"));
        return preferences.GetText(DevicePreference);
    }

    public static string GetMacAddress() =>
        NetworkInterface.GetAllNetworkInterfaces().Select(network => network.GetPhysicalAddress().ToString())
            .FirstOrDefault(address => address.Length > 0) ?? "";

    public static string GetIpAddress() => IPManager.GetIP(IPManager.ADDRESSFAM.IPv4)!;

    public static string GetRoomKeyString(RoomKey roomKey) => roomKey.InText();
}
