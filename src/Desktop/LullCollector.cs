using Mochuan.Runtime;

namespace Mochuan.Desktop;

/// <summary>
/// Collects the youngest objects as soon as little is going on. Left to itself the runtime would do so in the middle of
/// building a screen, where nearly all of them survive and the collection takes as long as the screen.
/// </summary>
sealed class LullCollector : Component
{
    /// <summary>Longer than a screen takes to rise.</summary>
    const double SecondsOfLull = 0.2;

    const long MostBytesInLull = 1 << 20, BytesWorthCollecting = 4 << 20;

    long atLastLook, atLastCollection;

    protected override void OnCreated() => Repeat(SecondsOfLull, SecondsOfLull, Look);

    void Look()
    {
        var allocated = GC.GetTotalAllocatedBytes();
        if (allocated - atLastLook < MostBytesInLull && allocated - atLastCollection > BytesWorthCollecting)
        {
            GC.Collect(0);
            atLastCollection = allocated;
        }
        atLastLook = allocated;
    }
}
