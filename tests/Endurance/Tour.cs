using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Headless;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Mochuan.Client.Features.Home.Settings;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Gallery;
using Mochuan.Tests.Practice;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// Presses every button of a page while the service says nothing. What has asked it for something is pressed again while it refuses, once
/// for each code, and while it answers late. Each time the user must read something, and what waits must end.
/// </summary>
sealed partial class Tour
{
    /// <summary>How long an answer takes that is late, or never comes.</summary>
    const double Late = 12, Never = 1_000_000;

    /// <summary>By then the user has read something; what is asked three times may take longer to end.</summary>
    const double InTime = 25, Longest = 70;

    const double SecondsBetweenLooks = 0.5;
    const int MostLooksAtAPage = 8;

    /// <summary>Of one button. The turns go on with the next one, so that no code is left out. TOUR_REFUSALS tries more on each.</summary>
    static readonly int MostRefusals = int.TryParse(Environment.GetEnvironmentVariable("TOUR_REFUSALS"), out var most) ? most : 2;

    readonly PracticeService practice;
    readonly Func<TestClient?, TestClient> change;
    readonly ReluctantService service;
    readonly OpenRequests requests;

    /// <summary>How the service answers at the next press of a button.</summary>
    readonly Dictionary<string, Trial> trials = [];

    /// <summary>What has opened because the user had clicked, and not because the service or a timer has something to say.</summary>
    readonly List<StageView> answers = [];

    TestClient client;
    uint uid;
    bool isInGame;

    /// <param name="practice">The service that the tour makes reluctant.</param>
    /// <param name="change">Closes the client of a user, if there is one, and signs another in.</param>
    public Tour(PracticeService practice, Func<TestClient?, TestClient> change)
    {
        (this.practice, this.change, service, requests) = (practice, change, new(practice), new(practice.Clock));
        client = ChangeUser();
    }

    enum Mood
    {
        Silence,
        Refusal,
        Lateness,
        Done,
    }

    /// <summary>Each names the page, the button, what it asked for, and what was wrong.</summary>
    public SortedSet<string> Findings { get; } = new(StringComparer.Ordinal);

    public int Presses { get; private set; }

    Stage Stage => client.In(() => AppUIManager.Inst.Stage);

    Window Window => (Window)TopLevel.GetTopLevel(Stage)!;

    bool IsPlaying => client.In(() => SceneMgr.Inst.IsPlaying && GameData.Inst.CanPutStone);

    public void WalkHome() => Walk("home", () => SceneMgr.Inst.Show(SceneType.MainScene));

    /// <param name="sample">Of the gallery.</param>
    public void Walk(string sample) => Walk(sample, () =>
    {
        SceneMgr.Inst.Show(SceneType.MainScene);
        World.Guard(() => Catalogue.Show(sample, pages: []));
        // The service does not know the made-up user.
        UserInfoData.Inst.Self.uid = uid;
    });

    /// <summary>A real game, whose clocks must run on.</summary>
    public void WalkGame()
    {
        isInGame = true;
        Walk("a running game", () =>
        {
            if (!IsPlaying)
                AiChessCommand.PlayAgainstAiByGrade(grade: 0, boardSize: 9, color: 1, handicap: 0, ChessRule.CHINA, fromMiddleGame: false);
        });
        isInGame = false;
    }

    void Walk(string page, Action open)
    {
        HashSet<string> outOfReach = [];
        while (Show(open))
        {
            var names = Open().ConvertAll(target => target.Name);
            for (var isReady = true; isReady && Open() is [var target, ..];)
                if (PlaceOf(target.Part) is { } place)
                    isReady = Try(page, target, place);
                else
                    outOfReach.Add(target.Name);
            if (!names.Exists(IsOpen))
                return;
        }

        List<Target> Open()
        {
            Draw();
            return Target.On(Stage).FindAll(target => target.Part is not (TextBox or Slider or RezovEvBoard) && IsOpen(target.Name));
        }

        bool IsOpen(string name) => trials.GetValueOrDefault(name).Mood != Mood.Done && !outOfReach.Contains(name);
    }

    /// <summary>False for a sample without a page.</summary>
    bool Show(Action open)
    {
        // A button has ended the session, or has left the service with a game that this client does not show.
        if (client.In(() => ChannelMgr.Inst.Status) == ChannelStatus.Idel || (practice.Context.IsBusy(uid) && !(isInGame && IsPlaying)))
            ChangeUser();
        var earlier = client.In(() => OpenRequests.Names);
        client.In(() =>
        {
            World.Current.Preferences.SetText(LanguageLoader.Preference, "");
            AppUIManager.Inst.ClearAddPanel();
            Stage.Layers.Where(layer => layer.Tag is null).ToList().ForEach(layer => layer.Close());
            open();
        });
        if (isInGame)
            PlayFirstMoves();
        // A transparent window is laid out and hit like any other, and need not be painted.
        Window.Opacity = 0;
        // What the page has asked by itself has been answered before anything is pressed.
        Pass(SecondsBetweenLooks);
        for (var looks = 0; looks < MostLooksAtAPage && AskedSince(earlier).Count > 0; looks++)
            Pass(SecondsBetweenLooks);
        return !Stage.Layers.Any(layer => layer.Tag is null);
    }

    TestClient ChangeUser()
    {
        client = change(client);
        client.World.Single<WebClient>().Clock = requests;
        client.World.Chance = new Random(1);
        client.In(() => Msgs.Inst.Reg(eEventType.ON_SHOW_APPUI, data =>
        {
            if (World.Current.IsAsked)
                answers.Add((StageView)data[0]);
        }));
        uid = client.Uid;
        return client;
    }

    /// <summary>Only after them the main time runs.</summary>
    void PlayFirstMoves()
    {
        client.Until(() => SceneMgr.Inst.IsPlaying && GameData.Inst.CanPutStone);
        if (client.In(() => GameData.Inst.black) is { } clock && clock.JuShi == clock.JuShiBase)
            client.In(() => GameSvrCommand.GameSetPieceRequest(4, 4, StoneColor.SC_BLACK));
        client.Until(() => GameData.Inst.black.JuShi < GameData.Inst.black.JuShiBase);
    }

    /// <returns>Whether the page is as it was, ready for the next press.</returns>
    bool Try(string page, Target target, Point place)
    {
        var (trial, answer) = (trials.GetValueOrDefault(target.Name), practice.Clock.Now + TimeSpan.FromSeconds(Late));
        if (trial.Mood == Mood.Refusal)
            service.Refuse(trial.Turn);
        else
            service.Hold(trial.Mood == Mood.Silence ? Never : Late);
        var (before, asked) = Press(place);
        var (latest, hasAsked) = (before, asked.Count > 0);
        if (Glance.ViewsOn(Stage).Except(before.Views).LastOrDefault() is NewAlert && Glance.Parts<Button>(Stage).LastOrDefault(button => button.Name == "sure") is { } yes)
        {
            Draw();
            (latest, var more) = Press(PlaceOf(yes)!.Value);
            hasAsked = more.Count > 0;
            asked.AddRange(more);
        }
        var isWayOut = WaysOut().IsMatch(target.Name);
        // Some replies cannot refuse.
        var isAnswered = trial.Mood == Mood.Lateness || (trial.Mood == Mood.Refusal && service.Refusals.Count == 0);
        // A tab shows another page, with buttons of its own.
        var wrong = WhatIsWrong(latest, hasAsked && target.Part is not RadioButton, isAnswered, () => !hasAsked || target.Part is RadioButton || (isWayOut && !Glance.ViewsOn(Stage).Contains(before.Views[^1])));
        if (wrong is null && hasAsked && !isAnswered && target.Part is RadioButton && latest.NewClaim() is not null)
        {
            // Until the question has ended, it may be what an earlier answer has said.
            Pass(InTime);
            if (latest.NewClaim() is { } claim)
                wrong = $"\"{claim}\", though nobody knows";
        }
        if (wrong is null && hasAsked && trial.Mood == Mood.Lateness && !isInGame)
            wrong = WhatComesLate(answer);
        if (wrong is null && isInGame && !ClocksRun())
            wrong = "the clocks stand still";
        if (wrong is not null)
            Findings.Add($"{before.Views[^1].GetType().Namespace} {target.Name} ({page}; asks {string.Join(' ', asked)}) {trial.Mood} {string.Join(' ', trial.Mood == Mood.Refusal ? service.Refusals : [])}: {wrong}");

        trials[target.Name] = trial.Mood switch
        {
            Mood.Silence when asked.Count > 0 => new(Mood.Refusal),
            Mood.Refusal when trial.Turn + 1 < Math.Min(service.Choice, MostRefusals) => new(Mood.Refusal, trial.Turn + 1),
            Mood.Refusal => new(Mood.Lateness),
            _ => new(Mood.Done),
        };
        service.Hold(0);
        client.In(() => Glance.ViewsOn(Stage).Except(before.Views).OfType<FGUIWindowBaseView>().Reverse().ToList().ForEach(view => view.Close()));
        return wrong is null && Glance.ViewsOn(Stage).SequenceEqual(before.Views) && !Glance.OffersRetry(Stage) && (!isInGame || IsPlaying);
    }

    /// <summary>Gives what the user saw before, and what the click itself has asked for: pages and timers ask, too.</summary>
    (Glance Before, List<string> Asked) Press(Point place)
    {
        Presses++;
        var (before, open, asked) = (new Glance(Stage), client.In(() => OpenRequests.Names), new List<string>());
        ConsoleLog.Written += HearWeb;
        client.In(() => QuickMouse.Click(Window, place));
        ConsoleLog.Written -= HearWeb;
        asked.AddRange(AskedSince(open));
        Pass(2 * World.FrameSeconds);
        return (before, asked);

        void HearWeb(LogKind kind, string line)
        {
            if (line.Split("SynRequest url: ") is [_, var url] && new Uri(url.Trim()).AbsolutePath is var path && !Reports().IsMatch(path) && World.Current.IsAsked)
                asked.Add(path);
        }
    }

    List<string> AskedSince(List<string> earlier)
    {
        var open = client.In(() => OpenRequests.Names);
        earlier.ForEach(name => open.Remove(name));
        return open;
    }

    /// <summary>Null when the user is told something in time, and nothing waits any more.</summary>
    string? WhatIsWrong(Glance before, bool hasAsked, bool isAnswered, Func<bool> needsNoWords)
    {
        var (isTold, waits) = (false, new List<string>());
        for (double time = 0; time < Longest; time += SecondsBetweenLooks)
        {
            isTold |= needsNoWords() || before.IsTold(isAnswered);
            waits = [.. before.Waits(hasAsked)];
            if (isTold && waits.Count == 0)
                return null;
            if (!isTold && time >= InTime)
                return "nothing to read";
            Pass(SecondsBetweenLooks);
        }
        return $"no end of {string.Join(", ", waits.Distinct())}";
    }

    /// <summary>By the time the answer comes, the user reads another page. Null when he can go on doing so.</summary>
    string? WhatComesLate(TimeSpan answer)
    {
        client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new AboutFguiView()));
        answers.Clear();
        Pass(Math.Max(0, (answer - practice.Clock.Now).TotalSeconds) + 2);
        return Glance.ViewsOn(Stage).Intersect(answers).FirstOrDefault() is { } late
            ? $"over what he does now {late.GetType().Name} opens: {string.Join(' ', Glance.Parts<TextBlock>(Stage.Layers.First(layer => layer.Tag == late)).Select(text => text.Text))}"
            : null;
    }

    bool ClocksRun()
    {
        var before = Left();
        Pass(SecondsBetweenLooks);
        return !IsPlaying || Left() < before;

        double Left() => client.In(() => new[] { GameData.Inst.black, GameData.Inst.white }.Sum(clock => clock.JuShi + clock.DuMiao));
    }

    /// <summary>What is on its way on the web arrives, whatever else the machine does.</summary>
    void Pass(double seconds)
    {
        for (var end = practice.Clock.Now + TimeSpan.FromSeconds(seconds); practice.Clock.Now < end;)
        {
            practice.Clock.Until(() => requests.OnWeb <= service.HeldOnWeb);
            practice.Clock.Leap(Math.Min(SecondsBetweenLooks, seconds));
        }
    }

    /// <summary>In the window, scrolled into sight; null where something else lies over it.</summary>
    Point? PlaceOf(Control part)
    {
        var (target, centre) = (new Target(part, ""), new Rect(part.Bounds.Size).Center);
        if (!target.IsHitAt(centre))
        {
            client.In(part.BringIntoView);
            Draw();
        }
        return target.IsHitAt(centre) ? part.TranslatePoint(centre, Window) : null;
    }

    /// <summary>The mouse hits what was drawn last.</summary>
    void Draw() => client.In(() =>
    {
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        Dispatcher.UIThread.RunJobs();
    });

    /// <summary>Nobody waits for what becomes of them.</summary>
    [GeneratedRegex("/(Report|ClientPush)[^/]*$")]
    private static partial Regex Reports();

    [GeneratedRegex("back|close|leave|cancel|cancle", RegexOptions.IgnoreCase)]
    private static partial Regex WaysOut();

    /// <param name="Turn">Which of the refusals.</param>
    readonly record struct Trial(Mood Mood, int Turn = 0);
}
