namespace Mochuan.Online;

/// <summary>Times from texts, and the names of cached pictures.</summary>
public static partial class CommonTool
{
    /// <summary>Reads "2024-03-01 23:59", with or without seconds.</summary>
    public static DateTime StringToDataTime(string timString) =>
        DateTime.ParseExact(timString, ["yyyy-MM-dd HH:mm", "yyyy-MM-dd HH:mm:ss"], CultureInfo.InvariantCulture);

    /// <summary>MD5 of the text with "?" for everything that is not ASCII, in upper-case digits: the names of cached pictures.</summary>
    public static string GetMd5String(string input) => FileMD5Helper.GenerateStringMD5(Encoding.ASCII.GetBytes(input), true);
}
