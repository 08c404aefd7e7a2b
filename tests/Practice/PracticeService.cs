using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Tests.Practice;

/// <summary>The whole practice service in the test's process, on a clock that can jump.</summary>
sealed class PracticeService : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly string folder = Directory.CreateTempSubdirectory("practice").FullName;
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    readonly List<World> clients = [];
    readonly HashSet<World> suspended = [];
    TimeSpan skipped;

    public PracticeService()
    {
        Server = new PracticeServer(new Folders(folder, folder, path => File.OpenRead(Path.Combine(Assets(), path))));
        using var scope = Server.World.Enter();
        Wait(Server.Open());
    }

    static string Assets([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../src/Client/Assets");

    public PracticeServer Server { get; }

    public HttpClient Http { get; } = new();

    /// <summary>The account of this name, made on first use, and the credential of its login.</summary>
    public (long Uid, byte[] Token) LogInByName(string name)
    {
        var login = new JsonObject { ["user_identifier"] = name, ["password"] = name, ["device_id_md5"] = name };
        var answer = Wait(Http.PostAsync(Server.Address.Web + "/cgi/LoginByPassword", new StringContent(login.ToJsonString())));
        var account = JsonNode.Parse(Wait(answer.Content.ReadAsStringAsync()))!;
        return ((long)account["uid"]!, Convert.FromBase64String((string)account["token"]!));
    }

    /// <summary>The world of a client that finds this service; it shares the service's clock.</summary>
    public World StartClientWorld()
    {
        var client = new World(new Folders(Path.Combine(folder, $"client{clients.Count}"), folder, Server.World.Folders.OpenPackaged));
        clients.Add(client);
        return client;
    }

    public void Suspend(World client, bool isSuspended) => _ = isSuspended ? suspended.Add(client) : suspended.Remove(client);

    /// <summary>A player who has logged in by name and signed in at the gateway.</summary>
    public PracticePlayer LogIn(string name) => new(this, name);

    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        for (var start = stopwatch.Elapsed; !hasHappened(); Tick())
            Assert.True(stopwatch.Elapsed - start < patience, $"Still waiting for {what}");
    }

    public void Wait(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    /// <summary>Lets seconds pass in no time, frame by frame.</summary>
    public void Pass(double seconds)
    {
        for (var frame = 0; frame < seconds / World.FrameSeconds; frame++)
        {
            skipped += TimeSpan.FromSeconds(World.FrameSeconds);
            Tick();
        }
    }

    void Tick()
    {
        Server.World.Tick(stopwatch.Elapsed + skipped);
        foreach (var client in clients.Where(client => !suspended.Contains(client)))
            client.Tick(stopwatch.Elapsed + skipped);
        Thread.Yield();
    }

    public void Dispose()
    {
        clients.ForEach(client => client.Dispose());
        // The thread of a test with a stage would wait for itself.
        Task.Run(() => Server.DisposeAsync().AsTask()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
