namespace Mochuan.Client.App;

/// <summary>Holds the signed-in user and fetches what the service knows about any user.</summary>
public sealed partial class UserInfoData : SingletonBase<UserInfoData>
{
    /// <summary>The signed-in user; the same record for the whole run.</summary>
    public User Self { get; } = new();
}
