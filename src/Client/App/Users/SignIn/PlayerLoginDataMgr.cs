namespace Mochuan.Client.App;

/// <summary>How the user logged in.</summary>
public sealed class PlayerLoginDataMgr : SessionSingleton<PlayerLoginDataMgr>
{
    public LoginType LoginType { get; set; }

    /// <summary>The user's number and key at the casual-games platform.</summary>
    public uint LoginUin { get; set; }

    public string WebsKey { get; set; } = "";

    /// <summary>The version's digits as one number; 0 when it holds anything else.</summary>
    public static int GetIntVersion(string version)
    {
        if (Numbers.Read<int>(version.Replace(".", "")) is { } number)
            return number;
        Log.Error($"GetIntVersion failed. m_version:{version}");
        return 0;
    }
}
