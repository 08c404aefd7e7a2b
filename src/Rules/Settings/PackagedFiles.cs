namespace Mochuan.Rules;

/// <summary>The data files that came with the client, by their path below Assets.</summary>
public static class PackagedFiles
{
    public static Stream? Open(string path) => typeof(PackagedFiles).Assembly.GetManifestResourceStream($"Assets/{path}");
}
