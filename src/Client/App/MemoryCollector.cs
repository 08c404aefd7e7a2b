namespace Mochuan.Client.App;

/// <summary>Collects the garbage of closed screens when the pause will not be noticed.</summary>
public sealed class MemoryCollector : SingletonMono<MemoryCollector>
{
    const double SecondsToSettle = 2, SecondsUntouched = 5;

    DelayedCall? arming, collection;

    /// <summary>A collection stops the whole process, so it is for a client that has the process to itself.</summary>
    public static bool IsOn { get; set; } = true;

    public void AsyDelayMemoryCollect()
    {
        arming?.Stop();
        collection?.Stop();
        if (IsOn)
            arming = Delay(SecondsToSettle, () => collection = Delay(SecondsUntouched, Collect));
    }

    /// <summary>An ordinary collection would keep the freed memory from the system.</summary>
    public static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    protected override void OnCreated() =>
        AppUIManager.Inst.Stage.AddHandler(InputElement.PointerPressedEvent, (_, _) => collection?.Stop(), RoutingStrategies.Tunnel);
}
