namespace Mochuan.Client.Features.Shop;

/// <summary>Where a purchase began.</summary>
public enum PopupLocateType
{
    PLT_UNKOWN = 0,
    PLT_HOME = 1,
    PLT_SHOP = 2,
}
