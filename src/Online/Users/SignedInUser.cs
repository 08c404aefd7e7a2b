namespace Mochuan.Online;

/// <summary>The signed-in user, for whoever only reads him.</summary>
public static class SignedInUser
{
    public static User Self => UserInfoData.Inst.Self;

    public static uint Uid => Self.uid;
}
