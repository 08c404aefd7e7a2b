using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Mochuan.Practice;
using Mochuan.Practice.Accounts;
using Mochuan.Practice.Gateway;
using Mochuan.Practice.Storage;
using Mochuan.Tests.Net;
using proto.room;

namespace Mochuan.Tests.Practice;

/// <summary>The whole practice service in the test's process, on a clock that can jump.</summary>
sealed class PracticeService : IDisposable
{
    const double SecondsOfStandstill = 60;

    readonly List<World> clients = [];
    readonly HashSet<World> suspended = [];
    int lives;
    bool isKilled, isStanding;

    readonly bool playsNewGames;

    /// <param name="playsNewGames">The engine plays the games for the house's boards, as it does for users. Otherwise those of the programme are taken for new.</param>
    public PracticeService(bool playsNewGames = false)
    {
        this.playsNewGames = playsNewGames;
        Server = Start(Clock.Date);
        Clock.IsHeldBack = () => Context.Engines.IsAnalysing || Context.Photos.IsReading;
        Clock.Ticked += now =>
        {
            if (!isStanding)
                Server.World.Tick(now);
        };
        Clock.Ticked += now => Awake.ForEach(client => client.Tick(now));
        Open();
    }

    /// <summary>The shared folder, by which clients find the service.</summary>
    public string Folder { get; } = TestFolders.New();

    public TestClock Clock { get; } = new();

    /// <summary>What a test does to a service before that goes on with the stored games.</summary>
    public Action Opening { get; set; } = () => { };

    public PracticeServer Server { get; private set; }

    /// <summary>The wallet, accounts and all else that the features share, for a test to set up and to look at.</summary>
    public PracticeContext Context => Server.Context;

    public HttpClient Http { get; } = new();

    /// <summary>It has been killed or has ended by itself, and its successor is not started yet.</summary>
    public bool IsDead => isKilled || Server.World.HasEnded;

    /// <summary>The service's own folder, from <see cref="Kill"/> on that of the next one.</summary>
    public string FolderOfLife => Path.Combine(Folder, $"service{lives}");

    List<World> Awake => clients.FindAll(client => !suspended.Contains(client));

    /// <summary>Makes an account that has chosen its name already.</summary>
    public Account Register(string name, string password)
    {
        using var scope = Server.World.Enter();
        if (Context.Accounts.ByLogin(name) is { } known)
            return known;
        var account = Context.Accounts.Create(name, name);
        Context.Accounts.SetPassword(account, password);
        return account;
    }

    /// <summary>The account of this name, made on first use, and the credential of its login.</summary>
    public (long Uid, byte[] Token) LogInByName(string name)
    {
        Register(name, password: name);
        var login = new JsonObject { ["user_identifier"] = name, ["password"] = name, ["device_id_md5"] = name };
        var answer = Wait(Http.PostAsync(Server.Address.Web + "/cgi/LoginByPassword", new StringContent(login.ToJsonString())));
        var account = JsonNode.Parse(Wait(answer.Content.ReadAsStringAsync()))!;
        return ((long)account["uid"]!, Convert.FromBase64String((string)account["token"]!));
    }

    /// <summary>The world of a client that finds this service; it shares the service's clock.</summary>
    public World StartClientWorld()
    {
        var client = TestFolders.StartWorld(Path.Combine(Folder, $"client{clients.Count}"), Folder, Clock.Date);
        clients.Add(client);
        return client;
    }

    public void Suspend(World client, bool isSuspended)
    {
        if (isSuspended)
            suspended.Add(client);
        else
            suspended.Remove(client);
    }

    /// <summary>A player who has logged in by name and signed in at the gateway.</summary>
    public PracticePlayer LogIn(string name) => new(this, name);

    /// <summary>Two players find each other in the same field and sit down.</summary>
    public (PracticePlayer Black, PracticePlayer White) BeginGame(int field = GameFields.Friendly) => BeginGame(field, LogIn("甲"), LogIn("乙"));

    public static (PracticePlayer Black, PracticePlayer White) BeginGame(int field, params PracticePlayer[] players)
    {
        foreach (var player in players)
            Assert.Equal(0, player.Seek(field));
        foreach (var player in players)
        {
            player.Hear<EnterRoomNotify>(RoomMessageID.RM_ENTER_ROOM_NOTIFY);
            player.GetReady();
        }
        var black = players.Select(player => player.Begin()).ToList()[0].rule.black_uid;
        return players[0].Uid == black ? (players[0], players[1]) : (players[1], players[0]);
    }

    /// <summary>Throws when the service is dead, and so will never do it.</summary>
    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "") =>
        Clock.Until(() => hasHappened() || (IsDead ? throw new DeadServiceException(what) : false), what);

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

    /// <inheritdoc cref="TestClock.Pass"/>
    public void Pass(double seconds) => Clock.Pass(seconds);

    /// <summary>Turns the service's calendar forward. Game clocks and time-outs notice nothing.</summary>
    public void PassDays(double days) => Server.World.Now = Server.World.Now.AddDays(days);

    /// <summary>Ends the service and starts it again at other ports, with what it has stored. Clients are told nothing.</summary>
    public void Restart()
    {
        isKilled = false;
        End();
        Server = Start(Server.World.Now);
        Open();
    }

    /// <summary>
    /// The service dies here and now, like a process that is killed, even in the middle of a request. Its successor finds what was
    /// committed by then. Whatever this one still does is neither kept nor sent.
    /// </summary>
    public void Kill()
    {
        var dead = FolderOfLife;
        lives++;
        Directory.CreateDirectory(FolderOfLife);
        // The next copy may be in the making, and is gone with its maker.
        foreach (var file in Directory.GetFiles(dead, "*.db*").Where(file => !file.EndsWith("-shm", StringComparison.Ordinal) && !file.Contains(".next.")))
            File.Copy(file, Path.Combine(FolderOfLife, Path.GetFileName(file)));
        foreach (var link in new Link[] { Context.Gateway, Context.TransitLink, Context.ChatLink })
            foreach (var uid in link.Users.ToList())
                link.Find(uid)!.Drop();
        isKilled = true;
    }

    /// <summary>From now on its disk has no room for more than is there.</summary>
    public void FillDisk() => Context.Database.Run($"PRAGMA max_page_count = 1");

    /// <summary>The next transaction that adds to this table cannot be committed.</summary>
    public void FailCommit(string table)
    {
        foreach (var sql in new[]
        {
            "PRAGMA foreign_keys = ON",
            "CREATE TEMP TABLE parents (id INTEGER PRIMARY KEY)",
            "CREATE TEMP TABLE orphans (parent INTEGER REFERENCES parents (id) DEFERRABLE INITIALLY DEFERRED)",
            $"CREATE TEMP TRIGGER fault AFTER INSERT ON main.{table} BEGIN INSERT INTO orphans VALUES (1); END",
        })
            Context.Database.Run(FormattableStringFactory.Create(sql));
    }

    /// <summary>A request with this number fails at the last moment, when all but its answer is stored.</summary>
    /// <returns>What the fault says.</returns>
    public string FailRequest(long number) => FailInsert("answers", $"new.number = {number}");

    /// <summary>Until <see cref="MendInsert"/> whatever adds such a row to this table throws.</summary>
    /// <returns>What the fault says.</returns>
    public string FailInsert(string table, string when = "1")
    {
        const string why = "A row that is refused";
        Context.Database.Run(FormattableStringFactory.Create(
            $"CREATE TEMP TRIGGER fault BEFORE INSERT ON main.{table} WHEN {when} BEGIN SELECT RAISE(ABORT, '{why}'); END"));
        return why;
    }

    public void MendInsert() => Context.Database.Run($"DROP TRIGGER fault");

    /// <summary>The service gets no processor for a minute. What others do meanwhile waits in its buffers.</summary>
    public void StandStill(Action meanwhile)
    {
        isStanding = true;
        Clock.Jump(SecondsOfStandstill);
        meanwhile();
        isStanding = false;
    }

    public void Dispose()
    {
        clients.ForEach(client => client.Dispose());
        Http.Dispose();
        End();
    }

    PracticeServer Start(DateTimeOffset now)
    {
        var world = new World(new Folders(FolderOfLife, Folder, PackagedFiles.Open)) { Now = now, Chance = new Random(1) };
        var server = new PracticeServer(world);
        EchoServer.AddTo(server.Gateway);
        return server;
    }

    void Open()
    {
        using var scope = Server.World.Enter();
        Context.Analyst.Visits = SampleGames.Visits;
        if (playsNewGames)
            Context.NewGames.Begin();
        else
            Context.NewGames.Find = shown => new(shown.Game);
        Opening();
        Wait(Server.Open());
    }

    void End()
    {
        // The web side ends only when it has answered what is under way.
        Server.RunInBackground();
        // The thread of a test with a stage would wait for itself.
        Task.Run(() => Server.DisposeAsync().AsTask()).Wait();
    }

    public sealed class DeadServiceException(string awaited) : Exception($"The service has died before {awaited}");
}
