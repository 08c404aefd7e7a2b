using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Threading;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Tests.Endurance;

/// <summary>Uses a client at random, with real mouse and key input. It knows no screen: it reads off the stage what can be clicked.</summary>
/// <param name="world">The client's, which is another after a restart.</param>
/// <param name="tick">Lets a frame pass.</param>
/// <param name="pass">Lets seconds pass.</param>
sealed partial class Monkey(Func<World> world, Action tick, Action<double> pass, int seed)
{
    public const string Password = "Tr0ub4dor3";

    const int RememberedSteps = 25, MostStepsHome = 300, PaintedEvery = 10, LongestWait = 15;

    static readonly PhysicalKey[] Keys =
    [
        PhysicalKey.Escape, PhysicalKey.Enter, PhysicalKey.Enter, PhysicalKey.Space, PhysicalKey.Tab, PhysicalKey.Tab, PhysicalKey.Tab,
        PhysicalKey.ArrowLeft, PhysicalKey.ArrowRight, PhysicalKey.ArrowUp, PhysicalKey.ArrowDown, PhysicalKey.Home, PhysicalKey.End,
        PhysicalKey.PageUp, PhysicalKey.PageDown, PhysicalKey.Backspace, PhysicalKey.Equal, PhysicalKey.Minus,
    ];

    static readonly string[] Texts =
    [
        "1", "0", "-7", "100", "10000", "99999999999999999999", "13800138000", "123456", "a@example.org", "青山", "a", "Go player", " ",
        "{0}{", "[url=x]<b>\\", "'\";%&=?#]", "😀\u202e", new('长', 300),
    ];

    readonly Random chance = new(seed);
    readonly Curiosity curiosity = new(new Random(seed));
    readonly Queue<string> trail = [];

    /// <summary>Clicks, drags, turns of the wheel, keys and typed texts so far.</summary>
    public int Steps { get; private set; }

    public string LastSteps => string.Join('\n', trail);

    Stage Stage => In(() => AppUIManager.Inst.Stage);

    Window Window => (Window)TopLevel.GetTopLevel(Stage)!;

    StageView? TopView => In(() => AppUIManager.Inst.GetForwardUI());

    bool IsHome => In(() => SceneMgr.Inst.CurSceneName == SceneType.MainScene && !AppUIManager.Inst.HasPanel && !Stage.Masked);

    public void Step()
    {
        // Painting takes most of a step's time. A transparent window is laid out and hit like any other.
        Window.Opacity = Steps % PaintedEvery == 0 ? 1 : 0;
        Draw();
        var targets = Target.On(Stage);
        switch (chance.Next(100))
        {
            case < 10:
                Press(AnyOf(Keys));
                break;
            case < 13:
                ClickAnywhere();
                break;
            case < 15:
                Drag();
                break;
            case < 17:
                TurnWheel();
                break;
            case < 35 when targets.FindAll(target => target.Part is RezovEvBoard) is [.., var board]:
                Use([board]);
                break;
            default:
                UseAndLearn(targets);
                return;
        }
        Pause();
    }

    /// <summary>
    /// Backs out as a user would: by the back key and by the buttons that close, confirm or resign. On the login screen that may quit
    /// the client. False when it leads nowhere.
    /// </summary>
    public bool GoHome(Func<bool> hasQuit)
    {
        for (var step = 0; step < MostStepsHome && !IsHome && !hasQuit(); step++)
        {
            Draw();
            var targets = Target.On(Stage);
            if (step % 3 == 0 || !Use(targets.FindAll(target => WayOut().IsMatch(target.Name) || step % 3 == 2 && step > 20)))
                Press(PhysicalKey.Escape);
            pass(step < 10 ? 0.2 : 1);
        }
        return IsHome || hasQuit();
    }

    void UseAndLearn(List<Target> targets)
    {
        // Waiting is a choice like any other: it leads on from the search for an opponent, for one.
        var waiting = new Target(Window, $"{TopView?.GetType().Name}/wait");
        var (target, place) = Reach([.. targets, waiting]) ?? (waiting, default);
        if (target == waiting)
            Wait();
        else
            Use(target, place);
        Pause();
        curiosity.NoteOutcome(target, targets, Target.On(Stage));
        if (Steps % 5 == 0)
            curiosity.Reflect();
    }

    void Wait()
    {
        var view = TopView;
        for (var seconds = 0; seconds < LongestWait && TopView == view; seconds++)
            pass(1);
        Remember($"waited on {view?.GetType().Name}");
    }

    bool Use(List<Target> targets)
    {
        if (Reach(targets) is not var (target, place))
            return false;
        Use(target, place);
        return true;
    }

    /// <summary>One of the targets, scrolled into sight, and a place where the mouse hits it.</summary>
    (Target, Point)? Reach(List<Target> targets)
    {
        while (targets.Count > 0)
        {
            var target = curiosity.Draw(targets);
            curiosity.NoteUse(target);
            targets.Remove(target);
            var place = AnywhereIn(target.Part);
            if (!target.IsHitAt(place))
            {
                In(target.Part.BringIntoView);
                Draw();
            }
            if (target.IsHitAt(place))
                return (target, place);
        }
        return null;
    }

    void Use(Target target, Point place)
    {
        Note($"click {target.Name}");
        var point = target.Part.TranslatePoint(place, Window)!.Value;
        Click(point);
        if (target.Part is TextBox { IsFocused: true } field)
            Type(field);
        else if (chance.Next(target.Part is RezovEvBoard ? 2 : 25) == 0)
        {
            Note("click again");
            Click(point);
        }
    }

    void Type(TextBox field)
    {
        var text = field.PasswordChar == default ? AnyOf(Texts) : Password;
        Note($"type {text[..Math.Min(text.Length, 20)]}");
        In(() =>
        {
            field.SelectAll();
            Window.KeyTextInput(text);
        });
        if (chance.Next(2) == 0)
            Press(PhysicalKey.Enter);
    }

    void Press(PhysicalKey key)
    {
        Note($"press {key}");
        In(() => Window.Press(key));
        tick();
    }

    void ClickAnywhere()
    {
        var place = AnywhereIn(Window);
        Note($"click at {place}");
        Click(place);
    }

    void Click(Point point)
    {
        In(() => QuickMouse.Click(Window, point));
        tick();
    }

    void Drag()
    {
        var (from, to) = (AnywhereIn(Window), AnywhereIn(Window));
        Note($"drag from {from} to {to}");
        In(() => new Hand(Window).Drag(from, to));
    }

    void TurnWheel()
    {
        var (place, notches) = (AnywhereIn(Window), chance.Next(-30, 10));
        Note($"wheel {notches} at {place}");
        In(() => Window.MouseWheel(place, new Vector(0, notches)));
    }

    /// <summary>Mostly hasty, so that replies meet another screen than the one that asked; now and then long enough for a time-out.</summary>
    void Pause() => pass(chance.Next(100) switch { < 15 => 0, < 90 => 0.2, < 99 => 1, _ => 8 });

    /// <summary>The mouse hits what was drawn last.</summary>
    void Draw() => In(() =>
    {
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        Dispatcher.UIThread.RunJobs();
    });

    void Note(string step) => Remember($"{++Steps} on {TopView?.GetType().Name}: {step}");

    void Remember(string line)
    {
        trail.Enqueue(line);
        if (trail.Count > RememberedSteps)
            trail.Dequeue();
    }

    T In<T>(Func<T> ask)
    {
        using (world().Enter())
            return ask();
    }

    void In(Action act)
    {
        using (world().Enter())
            act();
    }

    T AnyOf<T>(T[] choices) => choices[chance.Next(choices.Length)];

    Point AnywhereIn(Control part) => new(chance.Next((int)part.Bounds.Width), chance.Next((int)part.Bounds.Height));

    [GeneratedRegex(@"/(tab1/tab|sure|Guest|CheckButton|(back|close)_?(btn|button)?|\w*(close|exit|resign|more)\w*)$", RegexOptions.IgnoreCase)]
    private static partial Regex WayOut();
}
