using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>What a screen of a game says about one player.</summary>
/// <param name="Avatar">Address of the picture.</param>
/// <param name="Badge">Address of the badge beside the name; empty for none.</param>
/// <param name="Country">Dialling code, which also names the flag.</param>
public sealed record PlayerBlock(string Name, string Grade, string Avatar, string Badge, int Country, int MemberType, long MemberExpireTime)
{
    public static PlayerBlock Of(GameUserInfo? user)
    {
        if (user is null)
            return new PlayerBlock("", "", "", "", 0, 0, 0);
        var (grade, memberType, memberExpireTime) = (user.grade ?? 0, user.member_type ?? 0, user.member_expire_time ?? 0);
        var isFlyCutter = QivGameController.IsFlyCutter;
        var badge = StringHelper.Either(
            isFlyCutter ? UserInfoHelp.GetFlyOccuptionSprite(user.fly_cutter_occupation ?? 0) : "",
            UserInfoHelp.GetAttestationSprite(user.occupation ?? 0, grade, user.ai ?? 0, user.gender ?? 0, user.ye6 ?? 0),
            UserInfoHelp.GetVipIcon((VipType)User.TypeUntil(memberType, memberExpireTime)));
        return new PlayerBlock(
            UserInfoHelp.GetUserShowName(user.country ?? 0, user.nickname ?? "", user.globalname ?? ""),
            isFlyCutter && user.fly_cutter_grade_desc is { Length: > 0 } title ? StrUtil.GetStr(title) : UIHelper.GetGradeString(grade),
            UIHelper.IsTindraUser(user.uid) ? UIHelper.TindraLogo : user.avatar_url ?? "",
            badge,
            user.country ?? 0,
            UIHelper.IsTindraUser(user.uid) ? 0 : memberType,
            memberExpireTime);
    }
}
