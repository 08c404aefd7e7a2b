using System.Runtime.InteropServices;
using Mochuan.Client.App;
using Mochuan.Runtime;
using SkiaSharp;

namespace Mochuan.Desktop;

/// <summary>
/// Collects the youngest objects as soon as little is going on. Left to itself the runtime would do so in the middle of
/// building a screen, where nearly all of them survive and the collection takes as long as the screen. bench/clicks shows the
/// difference: it times each click to its picture.
/// </summary>
sealed class LullCollector : Component
{
    /// <summary>Longer than a screen takes to rise.</summary>
    const double SecondsOfLull = 0.2;

    /// <summary>Lulls in a row: the user reads or thinks.</summary>
    const int LullsOfRest = 25;

    const long MostBytesInLull = 1 << 20, BytesWorthCollecting = 4 << 20;

    /// <summary>What the next screens are built in.</summary>
    const int Room = 24 << 20;

    const int Piece = 1 << 16;

    long atLastLook, atLastCollection;
    int lulls;
    bool hasBuilt, isTakingRoom, isTidy = true;

    protected override void OnCreated() => Repeat(SecondsOfLull, SecondsOfLull, Look);

    void Look()
    {
        if (isTakingRoom)
            return;
        var allocated = GC.GetTotalAllocatedBytes();
        var isLull = allocated - atLastLook < MostBytesInLull;
        hasBuilt |= !isLull;
        if (isLull && allocated - atLastCollection > BytesWorthCollecting)
        {
            GC.Collect(0);
            atLastCollection = allocated;
            if (hasBuilt)
                TakeRoom();
        }
        lulls = isLull ? lulls + 1 : 0;
        if (lulls >= LullsOfRest && !isTidy)
            Tidy();
        atLastLook = allocated;
    }

    /// <summary>
    /// The system hands memory out page by page at its first use, which can take longer than building a screen in it. So it is
    /// used once beforehand, though not while the client is idle: then memory goes back to the system.
    /// </summary>
    async void TakeRoom()
    {
        hasBuilt = false;
        isTakingRoom = true;
        await Task.Run(() =>
        {
            for (var taken = 0; taken < Room; taken += Piece)
                GC.KeepAlive(new byte[Piece]);
        });
        // The runtime may put aside what a collection frees, until the next one.
        GC.Collect(0);
        GC.Collect(0);
        atLastLook = atLastCollection = GC.GetTotalAllocatedBytes();
        isTakingRoom = isTidy = false;
    }

    /// <summary>
    /// Closed screens leave more behind than the youngest objects, and only a full collection finds it and gives it back. The drawing
    /// library keeps letters, shadows and scaled pictures for the next time, and the C library what both have freed.
    /// </summary>
    void Tidy()
    {
        isTidy = true;
        MemoryCollector.Collect();
        Task.Run(GiveBack).Forget();
    }

    static void GiveBack()
    {
        // They free the pictures of closed screens.
        GC.WaitForPendingFinalizers();
        SKGraphics.PurgeResourceCache();
        SKGraphics.PurgeFontCache();
        if (OperatingSystem.IsLinux())
            _ = malloc_trim(0);
    }

    [DllImport("libc")]
    static extern int malloc_trim(nuint spared);
}
