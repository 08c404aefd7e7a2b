namespace Mochuan.Client.Util;

/// <summary>Addresses of built-in pictures that are named by a number of the service.</summary>
public static class GlobalResManager
{
    /// <param name="country">One of <see cref="CountryCode"/>.</param>
    public static string GetFguiCountryIconID(int country) => $"ui://CommonRes/national_flag_{country}";

    /// <summary>The badge of a certification, where nothing else is known of the player.</summary>
    public static string GetFguiAttestationSP(int status) => UserInfoHelp.GetAttestationSprite(status, grade: 0, ai: 0, gender: 0, ye6: 0);
}
