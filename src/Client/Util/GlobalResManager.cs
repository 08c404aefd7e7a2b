namespace Mochuan.Client.Util;

/// <summary>Addresses of built-in pictures that are named by a number of the service.</summary>
public static class GlobalResManager
{
    /// <param name="country">The telephone code, such as 86.</param>
    public static string GetFguiCountryIconID(int country) => $"ui://CommonRes/national_flag_{country}";
}
