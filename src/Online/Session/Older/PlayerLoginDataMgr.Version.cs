namespace Mochuan.Online;

public sealed partial class PlayerLoginDataMgr
{
    /// <summary>The version's digits as one number; 0 when it holds anything else.</summary>
    public static int GetIntVersion(string version)
    {
        if (Numbers.Read<int>(version.Replace(".", "")) is { } number)
            return number;
        Log.Error($"GetIntVersion failed. m_version:{version}");
        return 0;
    }
}
