using System.Runtime.CompilerServices;
using Mochuan.Practice.Gateway;

namespace Mochuan.Tests.Net;

/// <summary>A gateway, the two older servers and any number of clients in one process, driven by one clock that can jump.</summary>
sealed class ServiceOnThisMachine : IDisposable
{
    readonly string folder = TestFolders.New();
    readonly List<World> worlds = [];
    readonly Stack<World.Scope> scopes = [];
    readonly TestClock clock = new();

    public ServiceOnThisMachine()
    {
        NewWorld("service");
        Gateway = Add<GatewayServer>();
        Older = Add<ChatLink>();
        // The credential of a user is the number itself.
        Gateway.Identify = credential => long.Parse(credential);
        TellAddress();
    }

    public GatewayServer Gateway { get; }

    public ChatLink Older { get; }

    /// <summary>Starts one more listener beside the gateway.</summary>
    public T Add<T>() where T : FrameListener, new()
    {
        using var scope = worlds[0].Enter();
        return worlds[0].Root.Object.Add<T>();
    }

    /// <summary>Where clients look for each server from now on, if not at the usual one.</summary>
    public void TellAddress(int? gateway = null, int? older = null, string web = "http://127.0.0.1:1") =>
        new PracticeAddress(web, gateway ?? Gateway.Port, older ?? Older.Port, older ?? Older.Port).Write(Path.Combine(folder, "shared"));

    /// <summary>A client of its own on which this user has signed in; it becomes the thread's current one.</summary>
    public World SignIn(uint uid)
    {
        var client = NewWorld($"client{worlds.Count}");
        scopes.Push(client.Enter());
        UserInfoData.Inst.Self.uid = uid;
        CorvinCommon.Inst.PCLoginCiphertext = System.Text.Encoding.UTF8.GetBytes($"{uid}");
        NetworkManager.Inst.StartConnectQgwServer();
        return client;
    }

    /// <summary>The same, and waits until the gateway has let the user in.</summary>
    public World Connect(uint uid)
    {
        var client = SignIn(uid);
        Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        return client;
    }

    /// <summary>Lets time pass until something has happened.</summary>
    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "") => clock.Until(hasHappened, what);

    /// <inheritdoc cref="TestClock.Jump"/>
    public void Jump(double seconds) => clock.Jump(seconds);

    public void Dispose()
    {
        while (scopes.TryPop(out var scope))
            scope.Dispose();
        worlds.ForEach(world => world.Dispose());
    }

    World NewWorld(string name)
    {
        var world = TestFolders.StartWorld(Path.Combine(folder, name), Path.Combine(folder, "shared"));
        worlds.Add(world);
        clock.Ticked += world.Tick;
        return world;
    }
}
