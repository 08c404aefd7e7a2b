namespace Mochuan.Online;

/// <summary>Who is a member: every price and every right goes by what stands here.</summary>
public sealed partial class User
{
    /// <summary>Whether the signed-in user holds a gold or platinum membership.</summary>
    public static bool IsMember => UserInfoData.Inst.Self.Viptype != VipType.NoneVip;

    /// <summary>Whether the signed-in user holds any membership, whichever record is asked. Each includes the rights of a study member.</summary>
    public static bool isAnyVip => IsMember || UserInfoData.Inst.Self is { brass_member_type: 1, BrassVIPIsOutOfDate: false };

    public VipType Viptype => (VipType)TypeUntil(member_type, member_end_date);

    public bool VIPIsOutOfDate => IsOver(member_end_date);

    public bool BrassVIPIsOutOfDate => IsOver(brass_member_end_date);

    /// <summary>The type of a membership while it runs, then 0.</summary>
    public static int TypeUntil(int type, long end) => IsOver(end) ? 0 : type;

    /// <summary>Whether a membership that ends at this Unix second is over. Setting the clock back does not extend it.</summary>
    public static bool IsOver(long end) => end < 1 || end <= Math.Max(UserInfoData.Inst.Self.server_time, UtilityTools.GetUtcTimeStamp());
}
