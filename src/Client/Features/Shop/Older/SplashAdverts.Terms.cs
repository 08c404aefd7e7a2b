namespace Mochuan.Client.Features.Shop;

public static partial class SplashAdverts
{
    /// <summary>Forgets the allowance and what has been shown: no advert comes until the server has told its terms again.</summary>
    public static void CleanConfigData() => Preferences.SetText(RecordKey, "");
}
