namespace Mochuan.Client.App;

/// <summary>How the user logged in.</summary>
public sealed class PlayerLoginDataMgr : SingletonBase<PlayerLoginDataMgr>
{
    public LoginType LoginType { get; set; }
}
