using System.Globalization;

namespace Mochuan.Client.Features.Shop;

/// <summary>The one way into the shop and into the membership screen.</summary>
public static class ShopHelp
{
    /// <summary>Leaves the choice of the tab to the membership screen.</summary>
    public const int UsualTab = -1;

    /// <summary>Simplified Chinese has the newer shop, every other language the older one.</summary>
    public static bool UseRevampShopUi => LanguageLoader.GetDeviceLanguage() == UILanguage.ChineseSimplified;

    /// <summary>The page of the online courses: with status 0 their list, else the course after a purchase.</summary>
    public static string NetLessonUrl(int openStudyStatus, int goodsId) => string.Format(
        CultureInfo.InvariantCulture,
        openStudyStatus == 0 ? GameUrlConfigManager.Inst.NetLessonUrl : GameUrlConfigManager.Inst.NetLessonResultUrl,
        UserInfoData.Inst.Self.uid, UtilityTools.GetUtcTimeStamp(), openStudyStatus, goodsId);

    /// <param name="type">As goods name a membership: 1 gold, 2 platinum, 3 study.</param>
    public static void OpenVipOfType(int? type, VipOpenFrom from) => OpenVip(type is >= 1 and <= 3 ? type.Value - 1 : 0, from);

    public static void OpenShop(int selectedTab) => ComingFeatures.Announce();

    /// <param name="selectedTab">0 gold, 1 platinum, 2 study, or <see cref="UsualTab"/>.</param>
    /// <param name="from">Where the user came from.</param>
    public static void OpenVip(int selectedTab, VipOpenFrom from) => ComingFeatures.Announce();
}
