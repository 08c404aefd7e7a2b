namespace Mochuan.Client.Features.Shop;

/// <summary>Where a purchase began.</summary>
public enum PopupLocateType
{
    PLT_HOME = 1,
    PLT_SHOP = 2,
}
