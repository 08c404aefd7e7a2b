namespace Mochuan.Client.Features.Shop;

/// <summary>The one way into the shop and into the membership screen.</summary>
public static class ShopHelp
{
    /// <summary>Leaves the choice of the tab to the membership screen.</summary>
    public const int UsualTab = -1;

    public static void OpenShop(int selectedTab) => ComingFeatures.Announce();

    /// <param name="selectedTab">0 gold, 1 platinum, 2 study, or <see cref="UsualTab"/>.</param>
    /// <param name="from">Where the user came from.</param>
    public static void OpenVip(int selectedTab, VipOpenFrom from) => ComingFeatures.Announce();
}
