namespace Mochuan.Client.Net;

/// <summary>How an awaited request ended: with the body of its reply, or with an error and no body.</summary>
/// <param name="RpcId">What the reply was known by.</param>
public sealed record IResponse(long RpcId, int Error, byte[]? Message)
{
    public static IResponse OverTime(long rpcId) => new(rpcId, Channel.ErrorCode.OverTime, null);
}
