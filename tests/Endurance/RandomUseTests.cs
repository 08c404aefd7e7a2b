using Mochuan.Gallery;
using Mochuan.Photos;
using Mochuan.Tests.Practice;
using Xunit.Sdk;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// 20,000 random clicks and keys on a bad network, in four runs that can go side by side. Days pass, and client and service restart.
/// RANDOM_USE_SEED tries other seeds.
/// Sockets and the engine keep their own time, so a seed gives a similar run, not the very same one.
/// </summary>
[Collection(typeof(Alone))]
public sealed class RandomUseTests : ClientTests
{
    const int Steps = 5_000, StepsOfAnOuting = 150, SamplesAfterAnOuting = 4, StepsFromASample = 25;
    const int OutingsBetweenRestarts = 3, MostDaysBetweenOutings = 10;
    const int MostKeptOfAKind = 3, FewestViews = 100, MostFailedSteps = 10;

    /// <summary>The gallery's samples that open windows on the home page, by the beginnings of their names.</summary>
    /// <remarks>From a made-up game or room there would be no way home: the service does not know it.</remarks>
    static readonly string[] Windows =
    [
        "coach", "ai", "chat", "share", "alert", "window", "popup", "prompt", "update", "settings", "invite", "library", "vip", "privileges", "play",
        "award", "problems", "challenge", "profile", "shop", "skins", "tasks",
    ];

    const string WindowOfAGame = "coach-claim";

    /// <summary>What a user can have an amount of.</summary>
    internal static readonly Asset[] Purse = [Asset.Coins, Asset.Diamonds, Asset.AiPoints];

    internal static readonly int FirstSeed = int.TryParse(Environment.GetEnvironmentVariable("RANDOM_USE_SEED"), out var seed) ? seed : 1;

    readonly ViewWatch views = new();
    readonly LogWatch log = new();

    /// <summary>What went wrong, each with the steps that led to it first.</summary>
    readonly Dictionary<string, string> findings = [];

    [AvaloniaFact]
    public void A_guest_breaks_nothing() => Run(OpenAsGuest("guest"), FirstSeed);

    [AvaloniaFact]
    public void A_new_player_breaks_nothing() => Run(SignIn("白云"), FirstSeed + 1);

    [AvaloniaFact]
    public void A_member_breaks_nothing() => Run(Member(), FirstSeed + 2);

    [AvaloniaFact]
    public void A_member_in_a_wide_window_breaks_nothing() => Run(Member(), FirstSeed + 3, width: 2560);

    TestClient Member()
    {
        var client = SignIn("青山");
        var uid = Server.Context.Accounts.ByLogin("青山")!.Uid;
        foreach (var tier in new[] { MemberTier.Platinum, MemberTier.Study, MemberTier.AiCoach })
            Server.Context.Memberships.Extend(uid, tier, TimeSpan.FromDays(30));
        foreach (var asset in Purse)
            Server.Context.Wallet.Give(uid, asset, 1_000_000, "注册奖励");
        SampleGames.Store(Server.Context, uid);
        client.Restart();
        return client;
    }

    void Run(TestClient client, int seed, double width = 720)
    {
        var network = Connect(seed);
        var chance = new Random(seed);
        var samples = new Queue<string>(Catalogue.SampleNames
            .Where(name => Windows.Contains(name.Split('-')[0]) && name != WindowOfAGame)
            .OrderBy(_ => chance.Next()));
        var monkey = new Monkey(() => client.World, client.Tick, Clock.Pass, seed);
        log.AddPassword(client, TestClient.Password);
        log.AddPassword(client, Monkey.Password);
        Prepare(client, seed, width);
        var failedSteps = 0;
        for (var outing = 1; !IsOver(); outing++)
        {
            Service.PassDays(chance.Next(MostDaysBetweenOutings));
            GoOut(StepsOfAnOuting, outing % OutingsBetweenRestarts != 0 ? () => { } : chance.Next(2) == 0 ? Restart : RestartService);
            for (var number = 0; number < SamplesAfterAnOuting; number++)
                GoOut(StepsFromASample, () => ShowUnseen(client, samples));
        }
        Clock.Pass(30);
        // What is still under way may hold a closed view for a moment; a leak holds them in numbers.
        foreach (var kept in views.Survivors(client, Clock).GroupBy(survivor => survivor.View).Where(kept => kept.Count() > MostKeptOfAKind))
            findings[$"{kept.Count()} times: {kept.First()}"] = "";
        foreach (var line in log.LinesWithSecrets)
            findings[$"The log holds a secret: {line}"] = "";

        var report = $"Seed {seed}: {monkey.Steps} steps, {log.Lines} lines of log, {views.Seen.Count} of {ViewWatch.All.Count()} views";
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{report}\nReached: {string.Join(' ', views.Seen)}\nNot reached: {string.Join(' ', ViewWatch.All.Except(views.Seen))}");
        if (views.Seen.Count < FewestViews)
            findings["The run has hardly got anywhere"] = monkey.LastSteps;
        Assert.True(findings.Count == 0, $"{report}\n\n{string.Join("\n\n", findings.Select(finding => $"* {finding.Key}\n{finding.Value}"))}");

        bool IsOver() => monkey.Steps >= Steps || failedSteps >= MostFailedSteps;

        void GoOut(int steps, Action start)
        {
            network.Disturb();
            Watch(start);
            for (var end = monkey.Steps + steps; monkey.Steps < end && !IsOver();)
                Watch(monkey.Step);
            network.Calm();
            Watch(() => Assert.True(monkey.GoHome(() => client.HasQuit), $"There is no way home from {client.Screen}"));
        }

        void Watch(Action act)
        {
            try
            {
                act();
                Faults.Check();
            }
            catch (Exception error)
            {
                failedSteps++;
                findings.TryAdd(error is XunitException ? error.Message : error.ToString(), monkey.LastSteps);
            }
            log.AddToken(client);
            if (client.HasQuit)
                Restart();
        }

        void Restart()
        {
            client.Restart();
            Prepare(client, seed, width);
        }

        void RestartService()
        {
            Service.Restart();
            network = Connect(seed + monkey.Steps);
            network.Disturb();
        }
    }

    /// <summary>After each start of the service.</summary>
    BadNetwork Connect(int seed)
    {
        Server.Context.Engines.Size = 2;
        return new BadNetwork(Server.Context, seed);
    }

    /// <summary>Opens a window that the run has not reached by itself, with made-up data.</summary>
    void ShowUnseen(TestClient client, Queue<string> samples)
    {
        var uid = client.Uid;
        for (var known = views.Seen.Count; views.Seen.Count == known && samples.TryDequeue(out var sample);)
            client.In(() =>
            {
                AppUIManager.Inst.ClearAddPanel();
                // A page does not open anew from itself.
                SceneMgr.Inst.Show(SceneType.MainScene);
                Catalogue.Show(sample, pages: []);
                // The service knows neither the made-up user nor the game behind some of these windows.
                UserInfoData.Inst.Self.uid = uid;
                if (SceneMgr.Inst.IsPlaying)
                    SceneMgr.Inst.Show(SceneType.MainScene);
            });
    }

    /// <summary>After each start of the client.</summary>
    void Prepare(TestClient client, int seed, double width)
    {
        var picture = Path.Combine(Folder, "board.jpg");
        File.WriteAllBytes(picture, new RenderedPhoto(seed, 19, 700).Jpeg);
        (client.World.Now, client.World.Chance) = (Server.World.Now, new Random(seed));
        log.Listen(client);
        client.In(() =>
        {
            views.Listen();
            NativeUtilsWrapper.Inst.Host = new QuietHost(picture);
            TopLevel.GetTopLevel(AppUIManager.Inst.Stage)!.Width = width;
        });
    }
}
