using System.Diagnostics;
using System.Runtime.InteropServices;
using Mochuan.Practice.AiSvr;
using Mochuan.Practice.Chat;
using Mochuan.Practice.HomePage;
using Mochuan.Practice.Web;

namespace Mochuan.Practice;

/// <summary>The practice service: speaks the protocols of all servers on this machine, for every client of one user.</summary>
/// <remarks>It is a world of its own. Its process runs it on its main thread; a test runs it in the background or steps it.</remarks>
public sealed class PracticeServer : IAsyncDisposable
{
    const double SecondsWithoutClients = 60;

    readonly WebSide web;
    readonly AccountStore accounts;
    readonly OlderLinkServer transit, chat;
    readonly CancellationTokenSource stopping = new();
    Thread? thread;
    double lastVisit;

    public PracticeServer(Folders folders)
    {
        World = new World(folders);
        using var scope = World.Enter();
        var root = World.Root.Object;
        var configuration = StartPages.Configuration(folders);
        accounts = new AccountStore(Path.Combine(folders.Private, "practice.json"));

        web = new WebSide(World);
        new StartPages(configuration, () => Address).AddTo(web);
        new LoginPages(accounts).AddTo(web);
        new ProfilePages(accounts).AddTo(web);
        new HomePages(accounts).AddTo(web);

        Gateway = root.Add<GatewayServer>();
        Gateway.Identify = token => accounts.ByToken(token)?.Uid ?? 0;
        transit = root.Add<OlderLinkServer>();
        chat = root.Add<OlderLinkServer>();

        House = new HousePlayers(accounts, Engines);
        var show = new HouseShow(accounts);
        Games = new GameServer(accounts, new Judge(Engines));
        Rooms = new RoomManager(Games, Gateway, accounts, House, new Fields(configuration));
        chat.CountPeople = () => Gateway.People + Rooms.HouseSeats;
        var roomChat = new ChatServer(Gateway, accounts, Games);
        var homePage = new HomePageServer(() => Address.Web, accounts, show, Gateway);
        IFeatureServer[] services =
        [
            Rooms,
            Games,
            new AiServer(Games, accounts, House),
            new ProfilePanelServer(accounts),
            new WatcherServer(Games),
            new ObserverServer(),
            new OnlineStateServer(),
            new ChatManager(),
            roomChat,
            homePage,
            new LiveListServer(accounts, show),
            new PopupServer(),
            new ShopServer(),
        ];
        foreach (var service in services)
            Gateway.Add(service);
        Games.NeverBegan += Rooms.TimeOut;
        Gateway.Left += Games.Left;
        Gateway.Left += roomChat.Left;

        root.Add<Clockwork>().Step = seconds =>
        {
            Rooms.Step(seconds);
            Games.Step(seconds);
        };
        World.Root.Repeat(1, 1, NoteVisitors);
        World.Root.Repeat(1, 1, homePage.TellSubscribers);
        World.Root.Repeat(5, 5, accounts.Save);
    }

    /// <summary>The whole run of the service's own process. A second one that starts meanwhile leaves the first alone.</summary>
    public static async Task Serve(string sharedFolder, Func<string, Stream?> openPackaged)
    {
        Directory.CreateDirectory(sharedFolder);
        FileStream only;
        try
        {
            only = new FileStream(Path.Combine(sharedFolder, "practice.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return;
        }
        // The client that started it may go, and its terminal with it, while others play on.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => signal.Cancel = true);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = true);
        Console.SetOut(TextWriter.Null);
        Console.SetError(new StreamWriter(Path.Combine(sharedFolder, "practice.log")) { AutoFlush = true });
        using (only)
        {
            await using var server = new PracticeServer(new Folders(Path.Combine(sharedFolder, "practice"), sharedFolder, openPackaged));
            await server.Open();
            using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
            {
                signal.Cancel = true;
                server.stopping.Cancel();
            });
            server.Run();
        }
    }

    public World World { get; }

    public EnginePool Engines { get; } = new();

    public GatewayServer Gateway { get; }

    public GameServer Games { get; }

    public RoomManager Rooms { get; }

    public HousePlayers House { get; }

    public PracticeAddress Address { get; private set; } = new("", 0, 0, 0);

    /// <summary>Starts to listen, on this machine's own address only, and tells the clients where.</summary>
    public async Task Open()
    {
        await web.Start();
        Address = new PracticeAddress(web.Address, Gateway.Port, transit.Port, chat.Port);
        Address.Write(World.Folders.Shared);
    }

    /// <summary>A minute has passed without any client.</summary>
    public bool IsDeserted => World.Time - lastVisit > SecondsWithoutClients;

    /// <summary>Runs until it is disposed of or deserted.</summary>
    public void Run()
    {
        var clock = Stopwatch.StartNew();
        while (!stopping.IsCancellationRequested && !IsDeserted)
        {
            var frameStart = clock.Elapsed;
            World.Tick(frameStart);
            var rest = TimeSpan.FromSeconds(World.FrameSeconds) - (clock.Elapsed - frameStart);
            if (rest > TimeSpan.Zero)
                stopping.Token.WaitHandle.WaitOne(rest);
        }
    }

    void NoteVisitors()
    {
        if (web.Visitors > 0 || Gateway.People > 0)
            lastVisit = World.Time;
    }

    public void RunInBackground()
    {
        thread = new Thread(Run) { IsBackground = true, Name = "Practice service" };
        thread.Start();
    }

    public async ValueTask DisposeAsync()
    {
        PracticeAddress.Remove(World.Folders.Shared);
        await web.DisposeAsync();
        await stopping.CancelAsync();
        thread?.Join();
        accounts.Save();
        Games.Dispose();
        Engines.Dispose();
        World.Dispose();
        stopping.Dispose();
    }

    /// <summary>Lets the time of each frame pass in the rooms.</summary>
    sealed class Clockwork : Component
    {
        public Action<double> Step { get; set; } = _ => { };

        protected override void OnUpdate() => Step(World.DeltaTime);
    }
}
