namespace Mochuan.Client.Features.Lad;

/// <summary>Old texts and times of problems.</summary>
public sealed partial class LADView
{
    /// <summary>What is left of a text in the code page that problem files name.</summary>
    public static string LanChange(string text) => UtilityTools.gb2312_utf8(text);

    /// <summary>A Unix time as local day and hour, the same in every language.</summary>
    public static string GetXiangqingTime(long seconds) => CommonTool.UnixToDataTime(seconds).ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);
}
