namespace Mochuan.Client.Login;

public sealed partial class VersionControlMgr
{
    /// <summary>One try, whose answer goes to the caller alone.</summary>
    public static Task<string> CheckVersionUpdateWithAsyncHttp() => AskService().WaitAsync(TimeSpan.FromSeconds(2.5));
}
