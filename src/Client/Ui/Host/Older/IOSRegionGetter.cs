namespace Mochuan.Client.Ui;

/// <summary>Where the device is, as its settings say.</summary>
public static class IOSRegionGetter
{
    /// <summary>Two letters, such as "CN"; empty where the system names no region.</summary>
    public static string GetRegion() => OfLocale(SystemSettings.Locale());

    /// <param name="locale">Such as "ja_JP.UTF-8" or "zh-Hant-HK".</param>
    public static string OfLocale(string locale) => locale.Split('.')[0].Split('_', '-').Skip(1).FirstOrDefault(part => part.Length == 2) ?? "";
}
