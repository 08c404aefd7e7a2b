namespace Mochuan.Client.Features.Chat;

/// <summary>What has this name too, and stands with its subject: memberships in <see cref="User"/>.</summary>
public static partial class QivChatHelp
{
    /// <summary>Stands for the signed-in user's own membership.</summary>
    const int Own = -1;

    public static bool bIsVip(int member_type = Own, long member_expire_time = Own) =>
        (member_type == Own ? Self.member_type : member_type) != 0 && !VIPIsEnd(member_expire_time);

    public static bool VIPIsEnd(long member_end_date = Own) => User.IsOver(member_end_date == Own ? Self.member_end_date : member_end_date);

    public static bool bIsBrassVip() => User.isAnyVip;
}
