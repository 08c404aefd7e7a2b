namespace Mochuan.Rules.Model;

/// <summary>The countries by the service's numbers. Most are calling codes; flags are named by them.</summary>
public static class CountryCode
{
    public const int
        CC_UNKNOWN = 0, CC_UnitedStates = 1, CC_Russia = 7, CC_Egypt = 20, CC_SouthAfrica = 27, CC_Greece = 30,
        CC_Netherlands = 31, CC_Belgium = 32, CC_France = 33, CC_Spain = 34, CC_Hungary = 36, CC_Italy = 39, CC_Romania = 40,
        CC_Switzerland = 41, CC_Austria = 43, CC_UnitedKingdom = 44, CC_Denmark = 45, CC_Sweden = 46, CC_Norway = 47,
        CC_Poland = 48, CC_Peru = 51, CC_Mexico = 52, CC_Cuba = 53, CC_Argentina = 54, CC_Brazil = 55, CC_Chile = 56,
        CC_Colombia = 57, CC_Venezuela = 58, CC_Malaysia = 60, CC_Australia = 61, CC_Indonesia = 62, CC_Philippines = 63,
        CC_NewZealand = 64, CC_Singapore = 65, CC_Thailand = 66, CC_JP = 81, CC_KR = 82, CC_TW = 83, CC_Vietnam = 84, CC_CN = 86,
        CC_Turkey = 90, CC_India = 91, CC_Pakistan = 92, CC_Iran = 98, CC_Morocco = 212, CC_Nigeria = 234, CC_Madagascar = 261,
        CC_Germany = 349, CC_Portugal = 351, CC_Luxembourg = 352, CC_Ireland = 353, CC_Iceland = 354, CC_Albania = 355,
        CC_Cyprus = 357, CC_Finland = 358, CC_Bulgaria = 359, CC_Lithuania = 370, CC_Latvia = 371, CC_Armenia = 374,
        CC_Belarus = 375, CC_Ukraine = 380, CC_Serbia = 381, CC_Croatia = 385, CC_Slovenia = 386, CC_BosniaAndHerzegovina = 387,
        CC_CzechRepublic = 420, CC_Slovakia = 421, CC_Guatemala = 502, CC_CostaRica = 506, CC_Panama = 507, CC_Ecuador = 593,
        CC_Uruguay = 598, CC_BruneiDarussalam = 673, CC_NorthKorea = 850, CC_HongKong = 852, CC_Macao = 853, CC_Syria = 964,
        CC_SaudiArabia = 967, CC_Israel = 973, CC_Mongolia = 976, CC_Nepal = 977, CC_Azerbaijan = 994, CC_Georgia = 995,
        CC_Canada = 11111, CC_Kazakhstan = 11117, CC_EGF = 20000;
}
