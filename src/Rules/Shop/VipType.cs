namespace Mochuan.Rules;

/// <summary>The kinds of membership.</summary>
public enum VipType
{
    NoneVip = 0,
    GoldCardVip = 1,
    PlatinumCardVip = 2,
    BrassVip = 3,
    UMT_STUDY_MATCH_YEAR = 4,
    UMT_MATCH_YEAR = 5,
    UMT_MATCH_ONCE = 6,
    Guest = 99,
    GM = 100,
}
