namespace Mochuan.Client.App;

/// <summary>How the user logged in.</summary>
public sealed class PlayerLoginDataMgr : SessionSingleton<PlayerLoginDataMgr>
{
    public LoginType LoginType { get; set; }
}
