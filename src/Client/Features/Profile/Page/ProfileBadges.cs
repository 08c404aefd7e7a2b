namespace Mochuan.Client.Features.Profile;

/// <summary>What kind of player a profile shows, and the badges behind the name.</summary>
public static class ProfileBadges
{
    const int Professional = 1, ActiveGames = 10;

    /// <summary>1 for a certified player under the own name, 2 for the second account of one; else 0.</summary>
    public static int RealType(User user) => !user.IsAccupation ? 0 : user.mark switch { 0 or 2 => 1, 1 => 2, _ => 0 };

    public static bool IsOtherReal(User user) => RealType(user) == 1 && !IsSelf(user);

    public static bool IsActive(User user) => user.recent.Length >= ActiveGames;

    /// <summary>The running membership; the study membership counts only without another.</summary>
    public static VipType Membership(User user) =>
        user.Viptype is VipType.GoldCardVip or VipType.PlatinumCardVip ? user.Viptype
        : user.brass_member_type == 1 && !user.BrassVIPIsOutOfDate ? VipType.BrassVip
        : VipType.NoneVip;

    /// <summary>The badge of a user who has supported players with gifts. A certified player's fly-cutter grade takes its place.</summary>
    public static bool ShowsSupport(User user) =>
        user.display_champion_rank && !UtilityTools.IsGooglePlayChannel && !UtilityTools.IsChampionBlocked
        && !(user.userFlyCutterInfo.grade > 0 && RealType(user) != 0);

    /// <summary>The addresses of the badges, the most important first.</summary>
    public static IEnumerable<string> Of(User user)
    {
        var certification = StringHelper.Either(user.AuthenticationSpriteNamePlus, user.AuthenticationSpriteName);
        var membership = IsSelf(user) ? "" : UserInfoHelp.GetVipIcon(Membership(user));
        var knife = UserInfoHelp.GetFlyOccuptionSprite(user.flyCutOccupation);
        var isAmateur = !user.IsAI && !user.IsAccupation && (user.occupation is 3 or 5 || user.ye6 > 0);
        string[] badges =
            IsOtherReal(user) || (user.IsAccupation && user.occupation != Professional) ? [certification]
            : user.IsAccupation ? [membership, certification]
            : [membership, isAmateur ? user.AuthenticationSpriteName : certification, knife];
        return badges.Where(badge => badge.Length > 0).Take(isAmateur ? 2 : 3);
    }

    static bool IsSelf(User user) => user.uid == UserInfoData.Inst.Self.uid;
}
