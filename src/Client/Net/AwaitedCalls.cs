using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>Requests whose callers wait for the reply. A reply names its request by a key alone, so those of one key go out one at a time.</summary>
public sealed class AwaitedCalls
{
    /// <summary>The first of each queue has been sent.</summary>
    readonly Dictionary<long, Queue<Call>> lines = [];

    /// <summary>Sends in turn, also when the owner has gone by then. Ends with the reply, or with null when there is none that can be read.</summary>
    /// <param name="seconds">Counted from the sending.</param>
    public Awaited<TReply?> Ask<TReply>(Component owner, long key, double seconds, Action send) where TReply : class, IExtensible
    {
        var reply = new Awaited<TReply?>();
        if (!lines.TryGetValue(key, out var line))
            lines[key] = line = new();
        line.Enqueue(new Call(seconds, send, body =>
        {
            if (!owner.IsGone)
                reply.Complete(body is null ? null : NetMessage.DecodeProto<TReply>(body));
        }));
        if (line.Count == 1)
            SendFirst(key, line);
        return reply;
    }

    /// <summary>Gives a reply to whoever waits for it; false when nobody does.</summary>
    public bool OnResponse(long key, byte[] body)
    {
        if (!lines.TryGetValue(key, out var line))
            return false;
        var call = line.Dequeue();
        if (line.Count > 0)
            SendFirst(key, line);
        else
            lines.Remove(key);
        // Last, since its caller may ask again at once.
        call.End(body);
        return true;
    }

    /// <summary>Ends all waiting calls: no reply can come any more.</summary>
    public void Abandon()
    {
        foreach (var key in lines.Keys.ToArray())
            GiveUp(key);
    }

    void SendFirst(long key, Queue<Call> line)
    {
        var call = line.Peek();
        call.TimeOut = World.Current.Root.Delay(call.Seconds, () => GiveUp(key));
        World.Guard(call.Send);
    }

    /// <summary>Queued requests end unsent: the next would take a late reply for its own, and a silent server would keep each waiting in turn.</summary>
    void GiveUp(long key)
    {
        if (!lines.Remove(key, out var line))
            return;
        foreach (var call in line)
            call.End(null);
    }

    sealed record Call(double Seconds, Action Send, Action<byte[]?> Deliver)
    {
        public DelayedCall? TimeOut { get; set; }

        public void End(byte[]? body)
        {
            TimeOut?.Stop();
            World.Guard(() => Deliver(body));
        }
    }
}
