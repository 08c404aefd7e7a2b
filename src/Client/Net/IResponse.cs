namespace Mochuan.Client.Net;

/// <summary>How an awaited request ended: with the body of its reply, or with an error and no body.</summary>
public sealed record IResponse(int Error, byte[]? Message)
{
    /// <summary>The result of a request that no reply has come to, and none will.</summary>
    public const int OverTime = -10001;
}
