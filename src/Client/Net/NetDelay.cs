namespace Mochuan.Client.Net;

/// <summary>How long the gateway took to answer the last heartbeats.</summary>
public sealed class NetDelay
{
    const int Samples = 5;
    const int GoodDelayMSLimit = 150, BadDelayMSLimit = 1000, OfflineDelayMSLimit = 15000;

    readonly Queue<double> milliseconds = new();

    public void AddNewHearBeatTTL(double delay)
    {
        milliseconds.Enqueue(delay);
        if (milliseconds.Count > Samples)
            milliseconds.Dequeue();
    }

    public void Clear() => milliseconds.Clear();

    /// <summary>3 good, 2 fair, 1 bad, 0 offline. Without any sample the connection counts as good.</summary>
    public int GetNetDelay() => milliseconds.DefaultIfEmpty().Average() switch
    {
        <= GoodDelayMSLimit => 3,
        <= BadDelayMSLimit => 2,
        < OfflineDelayMSLimit => 1,
        _ => 0,
    };
}
