namespace Mochuan.Online;

/// <summary>How the user logged in.</summary>
public sealed partial class PlayerLoginDataMgr : SessionSingleton<PlayerLoginDataMgr>
{
    public LoginType LoginType { get; set; }

    /// <summary>The user's number and key at the casual-games platform.</summary>
    public uint LoginUin { get; set; }

    public string WebsKey { get; set; } = "";
}
