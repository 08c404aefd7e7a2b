namespace Mochuan.Client.App;

/// <summary>The kinds of membership.</summary>
public enum VipType
{
    NoneVip = 0,
    GoldCardVip = 1,
    PlatinumCardVip = 2,
    BrassVip = 3,
}
