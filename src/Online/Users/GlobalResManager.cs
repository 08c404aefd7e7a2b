namespace Mochuan.Online;

/// <summary>Addresses of built-in pictures that are named by a number of the service.</summary>
public static class GlobalResManager
{
    /// <summary>The flag of a player's country; empty where no country is known.</summary>
    /// <param name="country">One of <see cref="CountryCode"/>.</param>
    public static string GetFguiCountryIconID(int country) => country > 0 ? $"ui://CommonRes/national_flag_{country}" : "";

    /// <summary>The badge of a certification, where nothing else is known of the player.</summary>
    /// <param name="isAi">One of the service's own players, whose badges have pictures of their own.</param>
    public static string GetFguiAttestationSP(int status, bool isAi = false) => !isAi
        ? UserInfoHelp.GetAttestationSprite(status, grade: 0, ai: 0, gender: 0, ye6: 0)
        : status switch
        {
            1 or 5 => "ui://CommonRes/2doge",
            2 or 4 => "ui://CommonRes/1doge",
            3 => "ui://CommonRes/3doge",
            _ => "",
        };
}
