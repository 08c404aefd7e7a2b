using Avalonia.Input;
using Avalonia.Interactivity;

namespace Mochuan.Client.App;

/// <summary>Collects the garbage of closed screens when the pause will not be noticed.</summary>
sealed class MemoryCollector : SingletonMono<MemoryCollector>
{
    const double SecondsToSettle = 2, SecondsUntouched = 5;

    DelayedCall? arming, collection;

    public void AsyDelayMemoryCollect()
    {
        arming?.Stop();
        collection?.Stop();
        arming = Delay(SecondsToSettle, () => collection = Delay(SecondsUntouched, Collect));
    }

    /// <summary>An ordinary collection would keep the freed memory from the system.</summary>
    static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    protected override void OnCreated() =>
        AppUIManager.Inst.Stage.AddHandler(InputElement.PointerPressedEvent, (_, _) => collection?.Stop(), RoutingStrategies.Tunnel);
}
