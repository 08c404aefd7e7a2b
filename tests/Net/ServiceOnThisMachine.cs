using System.Diagnostics;
using System.Runtime.CompilerServices;
using Mochuan.Client.App;
using Mochuan.Client.Net;
using Mochuan.Client.Util;
using Mochuan.Practice.Gateway;
using Mochuan.Runtime;

namespace Mochuan.Tests.Net;

/// <summary>A gateway, the two older servers and any number of clients in one process, driven by one clock that can jump.</summary>
sealed class ServiceOnThisMachine : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly string folder = Directory.CreateTempSubdirectory("net").FullName;
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    readonly List<World> worlds = [];
    TimeSpan skipped;

    public ServiceOnThisMachine()
    {
        using var scope = NewWorld("service").Enter();
        Gateway = World.Current.Root.Object.Add<GatewayServer>();
        Older = World.Current.Root.Object.Add<OlderLinkServer>();
        // The credential of a user is the number itself.
        Gateway.Identify = credential => long.Parse(credential);
        TellAddress(Gateway.Port, Older.Port);
    }

    public GatewayServer Gateway { get; }

    public OlderLinkServer Older { get; }

    /// <summary>Where clients look for the gateway and the transit server from now on.</summary>
    public void TellAddress(int gateway, int transit) =>
        new PracticeAddress("http://127.0.0.1:1", gateway, transit, Older.Port).Write(Path.Combine(folder, "shared"));

    /// <summary>A client of its own on which this user has signed in; it becomes the thread's current one.</summary>
    public World SignIn(uint uid)
    {
        var client = NewWorld($"client{worlds.Count}");
        client.Settle();
        UserInfoData.Inst.Self.uid = uid;
        CorvinCommon.Inst.PCLoginCiphertext = System.Text.Encoding.UTF8.GetBytes($"{uid}");
        NetworkManager.Inst.StartConnectQgwServer();
        return client;
    }

    /// <summary>Lets time pass as it does until something has happened.</summary>
    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        for (var start = stopwatch.Elapsed; !hasHappened(); Tick())
            if (stopwatch.Elapsed - start > Patience)
                throw new TimeoutException($"Still waiting for {what}");
    }

    /// <summary>Lets exactly so many seconds pass, frame by frame, however long that really takes.</summary>
    public void Pass(double seconds)
    {
        stopwatch.Stop();
        for (var frame = 0; frame < seconds / World.FrameSeconds; frame++)
        {
            skipped += TimeSpan.FromSeconds(World.FrameSeconds);
            Tick();
        }
        stopwatch.Start();
    }

    public void Dispose()
    {
        worlds.ForEach(world => world.Dispose());
        Directory.Delete(folder, recursive: true);
    }

    void Tick()
    {
        foreach (var world in worlds)
            world.Tick(stopwatch.Elapsed + skipped);
        Thread.Yield();
    }

    World NewWorld(string name)
    {
        var world = new World(new Folders(Path.Combine(folder, name), Path.Combine(folder, "shared"), PackagedFiles.Open));
        worlds.Add(world);
        return world;
    }
}
