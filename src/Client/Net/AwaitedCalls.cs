namespace Mochuan.Client.Net;

/// <summary>Requests whose callers wait for the reply. Every one of them ends: with its reply, or with <see cref="IResponse.OverTime"/>.</summary>
public sealed class AwaitedCalls<TKey> where TKey : notnull
{
    readonly Dictionary<TKey, Awaited<IResponse>> waiting = [];

    /// <summary>A reply names its request by the key alone, so that a new call takes the place of an earlier one.</summary>
    public Awaited<IResponse> Add(TKey key, double seconds)
    {
        Complete(key, new IResponse(IResponse.OverTime, null));
        var call = waiting[key] = new Awaited<IResponse>();
        World.Current.Root.Delay(seconds, () =>
        {
            if (waiting.GetValueOrDefault(key) == call)
                Complete(key, new IResponse(IResponse.OverTime, null));
        });
        return call;
    }

    /// <summary>Gives a reply to whoever waits for it; false when nobody does.</summary>
    public bool Complete(TKey key, IResponse response)
    {
        if (!waiting.Remove(key, out var call))
            return false;
        call.Complete(response);
        return true;
    }

    /// <summary>No reply can come any more.</summary>
    public void Abandon()
    {
        foreach (var key in waiting.Keys.ToArray())
            Complete(key, new IResponse(IResponse.OverTime, null));
    }
}
