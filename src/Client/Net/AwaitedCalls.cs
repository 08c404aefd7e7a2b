namespace Mochuan.Client.Net;

/// <summary>Requests whose callers wait for the reply. Every one of them ends: with its reply, or with <see cref="Channel.ErrorCode.OverTime"/>.</summary>
public sealed class AwaitedCalls
{
    readonly Dictionary<long, Awaited<IResponse>> waiting = [];

    /// <summary>A reply names its request by the key alone, so that a new call takes the place of an earlier one.</summary>
    public Awaited<IResponse> Add(long rpcId, double seconds)
    {
        var replaced = waiting.GetValueOrDefault(rpcId);
        var call = waiting[rpcId] = new Awaited<IResponse>();
        World.Current.Root.Delay(seconds, () =>
        {
            if (waiting.GetValueOrDefault(rpcId) == call)
                OnResponse(IResponse.OverTime(rpcId));
        });
        // Last, since its caller may ask again at once.
        replaced?.Complete(IResponse.OverTime(rpcId));
        return call;
    }

    /// <summary>Gives a reply to whoever waits for it; false when nobody does.</summary>
    public bool OnResponse(IResponse response)
    {
        if (!waiting.Remove(response.RpcId, out var call))
            return false;
        call.Complete(response);
        return true;
    }

    /// <summary>No reply can come any more.</summary>
    public void Abandon()
    {
        foreach (var rpcId in waiting.Keys.ToArray())
            OnResponse(IResponse.OverTime(rpcId));
    }
}
