/*
 * Opens windows of several levels on a headless window of 360 by 720 and checks which of them
 * close, in which order, and what stays on the stage. Start must come first in a test, because
 * stage and window are null until then. Open goes through AppUIManager, and Escape presses the
 * back key and advances the world by one step. A Page writes its name into closed when it is
 * destroyed, so that list holds the order of closing.
 */
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Threading;
using Mochuan.Client.Features.Home.Settings;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Tests.Endurance;

namespace Mochuan.Tests.App;

public sealed class WindowMangerTests
{
    readonly List<string> closed = [];
    Stage stage = null!;
    Window window = null!;

    void Start()
    {
        stage = new Stage();
        window = new Window { Width = 360, Height = 720, Content = stage };
        window.Show();
        AppRoot.Inst.Start(stage, () => Task.FromResult(true), window.Close);
    }

    T Open<T>(T page) where T : FGUIWindowBaseView
    {
        AppUIManager.Inst.OpenFGUIByWindow(page);
        return page;
    }

    void Escape()
    {
        window.Press(PhysicalKey.Escape);
        World.Current.Step();
    }

    [AvaloniaFact]
    public void The_back_key_closes_what_lies_on_top_whatever_was_opened_last()
    {
        Start();
        Open(new Page(this, "alert", WindowLevel.Alert));
        Open(new Page(this, "first", WindowLevel.Normal));
        Open(new Page(this, "high", WindowLevel.High));
        Open(new Page(this, "second", WindowLevel.Normal));

        // The level decides first, and within one level the latest goes first: the alert was
        // opened before all others and still closes first, while "second" closes before "first".
        for (var presses = 0; presses < 4; presses++)
            Escape();

        Assert.Equal(["alert", "high", "second", "first"], closed);
        Assert.DoesNotContain(stage.Layers, layer => layer.Level > WindowLevel.Scene);
    }

    [AvaloniaFact]
    public void A_window_that_must_be_answered_stays_until_everything_closes()
    {
        Start();
        Open(new Page(this, "page", WindowLevel.Normal));
        Open(new Question(this));

        // Question overrides Back with nothing, so the key neither closes it nor reaches the page
        // below. ClearAddPanel does not ask Back and takes both, from the top down.
        Escape();
        Assert.Empty(closed);

        AppUIManager.Inst.ClearAddPanel();
        World.Current.Step();
        Assert.Equal(["question", "page"], closed);
    }

    [AvaloniaFact]
    public void A_window_can_be_closed_while_it_opens()
    {
        Start();
        // The listener gets the view as data[0] and closes it while OpenFGUIByWindow is still at
        // work; the manager must not keep it as its top window afterwards.
        Msgs.Inst.Reg(eEventType.ON_SHOW_APPUI, data => ((FGUIWindowBaseView)data[0]).Close());
        Open(new Page(this, "page", WindowLevel.Normal));
        Assert.Null(WindowManger.Inst.Top);
    }

    [AvaloniaFact]
    public void A_window_without_its_template_leaves_the_stage_as_it_was()
    {
        Start();
        Faults.Expect("ui://Nowhere/Nothing");
        Open(new Page(this, "page", WindowLevel.Normal) { Address = "ui://Nowhere/Nothing" });

        Assert.Null(WindowManger.Inst.Top);
        Assert.DoesNotContain(stage.Layers, layer => layer.Level > WindowLevel.Scene);
    }

    [AvaloniaFact]
    public void What_runs_by_itself_is_not_asked_for_because_a_click_closed_a_window_before()
    {
        Start();
        Open(new Page(this, "page", WindowLevel.Normal)).Close();
        Assert.True(World.Current.IsAsked);

        bool? isAsked = null;
        // IsAsked is read inside the delayed call, during the step. Read after the step, it would
        // tell nothing about work that the world starts by itself.
        World.Current.Root.Delay(0, () => isAsked = World.Current.IsAsked);
        World.Current.Step();
        Assert.False(isAsked);
    }

    [AvaloniaFact]
    public void A_held_back_key_closes_one_window()
    {
        Start();
        Open(new Page(this, "first", WindowLevel.Normal));
        Open(new Page(this, "second", WindowLevel.Normal));

        // Presses the key without releasing it, so the press in Escape comes while it is still
        // down and must not close "first" as well.
        window.KeyPressQwerty(PhysicalKey.Escape, RawInputModifiers.None);
        Escape();
        Assert.Equal(["second"], closed);
    }

    [AvaloniaFact]
    public void Plain_dialogs_answer_once_they_are_closed_and_a_tip_when_its_time_is_up()
    {
        Start();
        var page = Open(new Page(this, "page", WindowLevel.Normal));
        AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.WindowInfo("?", WindowManger.DialogType.OKCancel, () => closed.Add("agreed")));
        AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.WindowInfo("!", WindowManger.DialogType.OK, () => closed.Add("same text")));
        AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.WindowInfo("!", WindowManger.DialogType.OK, () => closed.Add("read")));
        AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.TipInfo("...", 2, () => closed.Add("tip")));

        // The two presses close the two "!" dialogs, the later one first, and both callbacks run
        // although their texts are equal. The event then removes the OKCancel dialog without
        // calling "agreed". The tip outlives all this and answers within 80 steps, which are its 2
        // seconds.
        Escape();
        Escape();
        Msgs.Inst.Fire(eEventType.HIDE_ALL_FGUI_WINDOW_DIALOG);
        Assert.Same(page, WindowManger.Inst.Top);
        Assert.Equal(["read", "same text"], closed);
        World.Current.Step(80);
        Assert.Equal(["read", "same text", "tip"], closed);
    }

    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_answer_covers_no_page_that_the_user_has_gone_on_to(bool hasGoneOn)
    {
        Start();
        // The cause is taken before another page can open. If one has opened since, RunFor shows
        // none of the three windows, and two of the answers appear as toasts instead.
        var asked = World.Current.Cause;
        if (hasGoneOn)
            Open(new AboutFguiView());
        World.Current.RunFor(asked, () =>
        {
            AwardView.Show(Award.Coins(5));
            NewAlert.ShowAlert("!", AlertType.Ok);
            Ring.Show();
        });
        Assert.Equal(hasGoneOn ? 0 : 3, WindowManger.Inst.FindAll<FGUIWindowBaseView>().Count(window => window is AwardView or NewAlert or Ring));
        Assert.Equal(hasGoneOn ? 2 : 0, Glance.Parts<TextBlock>(stage.Toasts).Count(text => text.Name == "content"));
    }

    [AvaloniaFact]
    public void The_bus_hears_when_the_window_takes_another_kind_of_shape()
    {
        Start();
        var heard = new List<object>();
        Msgs.Inst.Reg(eEventType.FGUI_UI_SCREEN_RATIO_CHANGED, data => heard.Add(data[0]));
        // Height stays 720, so the ratios of height to width are 1.8, 1.44, 0.8 and 2.4. Four
        // widths give three events, because a width that stays within the same kind of shape is
        // not announced.
        foreach (var width in new[] { 400, 500, 900, 300 })
        {
            window.Width = width;
            // Runs the queued layout work, so that each width takes effect before the next one
            // replaces it.
            Dispatcher.UIThread.RunJobs();
        }
        Assert.Equal([FGUIScreenAdapter.ScreenRatio.R16_9, FGUIScreenAdapter.ScreenRatio.R4_3, FGUIScreenAdapter.ScreenRatio.R2_1], heard);
    }

    class Page(WindowMangerTests test, string name, WindowLevel level) : FGUIWindowBaseView
    {
        public string Address { get; init; } = "ui://CommonRes/GoBoard";

        public override WindowLevel windowLevel => level;

        protected override string TemplateAddress => Address;

        protected override void Bind(Template root) { }

        protected override void OnDestroyed() => test.closed.Add(name);
    }

    sealed class Question(WindowMangerTests test) : Page(test, "question", WindowLevel.Alert)
    {
        public override void Back() { }
    }
}
