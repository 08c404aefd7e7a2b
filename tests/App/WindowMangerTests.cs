using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Runtime;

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
        AppRoot.Inst.Start(stage, Task.FromResult(true), window.Close);
    }

    T Open<T>(T page) where T : FGUIWindowBaseView
    {
        AppUIManager.Inst.OpenFGUIByWindow(page);
        return page;
    }

    void Escape()
    {
        window.KeyPressQwerty(PhysicalKey.Escape, RawInputModifiers.None);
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

        Escape();
        Assert.Empty(closed);

        AppUIManager.Inst.ClearAddPanel();
        World.Current.Step();
        Assert.Equal(["question", "page"], closed);
    }

    [AvaloniaFact]
    public void A_resident_window_comes_back_with_its_state_and_answers_the_back_key_again()
    {
        Start();
        var list = Open(new ResidentList(this) { ScrolledTo = 40 });
        Escape();
        Assert.Null(WindowManger.Inst.Top);

        Open(new ResidentList(this));
        Assert.Same(list, WindowManger.Inst.Find<ResidentList>());
        Assert.Equal(40, WindowManger.Inst.Find<ResidentList>()!.ScrolledTo);

        Escape();
        Assert.Null(WindowManger.Inst.Top);
        Assert.Empty(closed);

        // The next user gets a list of their own.
        AppRoot.Inst.ShowFirstScreen();
        Assert.NotSame(list, Open(new ResidentList(this)));
        Assert.Equal(0, WindowManger.Inst.Find<ResidentList>()!.ScrolledTo);
    }

    [AvaloniaFact]
    public void A_window_without_its_template_leaves_the_stage_as_it_was()
    {
        Start();
        Open(new Page(this, "page", WindowLevel.Normal) { Address = "ui://Nowhere/Nothing" });

        Assert.Null(WindowManger.Inst.Top);
        Assert.DoesNotContain(stage.Layers, layer => layer.Level > WindowLevel.Scene);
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

    sealed class ResidentList(WindowMangerTests test) : Page(test, "list", WindowLevel.Normal)
    {
        public int ScrolledTo { get; set; }

        public override bool IsResident => true;
    }
}
