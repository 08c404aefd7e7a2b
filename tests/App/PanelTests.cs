namespace Mochuan.Tests.App;

public sealed class PanelTests
{
    const string AnyTemplate = "ui://CommonRes/GoBoard";

    static AppUIManager Ui => AppUIManager.Inst;

    static string InSight => string.Join(' ', Ui.Stage.Layers.Where(layer => layer.IsVisible).Select(layer => layer.Tag!.GetType().Name));

    [AvaloniaFact]
    public void The_back_key_leads_through_popups_and_panels_and_each_is_made_once()
    {
        Ui.Stage = new Stage();
        var guess = Ui.OpenNGUI<Guess>()!;
        var box = Ui.OpenNotification<Box>();
        var history = Ui.OpenNGUI<History>();
        Ui.AddObjectToUI<Guess>();
        Assert.Equal("History Guess Box", InSight);

        foreach (var left in new[] { "History Guess", "History", "Guess", "" })
        {
            StackEixtUIManger.Inst.DealHandler();
            Assert.Equal(left, InSight);
        }

        Assert.Same(history, Ui.OpenNGUI<History>());
        Assert.Same(guess, Ui.OpenNGUI<Guess>(hidePrevious: false));
        Assert.Same(guess, Ui.OpenNGUI<Guess>());
        Assert.Same(box, Ui.OpenNotification<Box>());
        Assert.Equal("History Guess Box", InSight);
        Assert.Equal((1, 3), (guess.Inits, guess.Resets));

        Assert.True(Ui.BackNotification(nameof(Box), destroy: true));
        Assert.False(Ui.BackNotification(nameof(Box)));
        Assert.NotSame(box, Ui.OpenNotification<Box>());
    }

    [AvaloniaFact]
    public void Clearing_leaves_nothing_behind_even_when_a_panel_is_gone_already()
    {
        Ui.Stage = new Stage();
        Ui.OpenNGUI<History>();
        Ui.Back();
        Ui.OpenNGUI<Guess>()!.Object.Destroy();
        World.Current.Step();
        Assert.False(Ui.HasPanel);
        Ui.OpenNGUI<Guess>();
        Ui.OpenNotification<Box>();
        Ui.AddObjectToUI<History>();

        Ui.ClearAddPanel();
        Assert.Empty(Ui.Stage.Layers);
        Assert.True(UIManager.Inst.IsEmpty && NotificationManager.Inst.IsEmpty);
    }

    class Guess : UIBase
    {
        public int Inits { get; private set; }

        public int Resets { get; private set; }

        public override string UIName => GetType().Name;

        protected override string TemplateAddress => AnyTemplate;

        public override void OnEscapeKeyBack() => Ui.Back();

        protected override void OnInit() => Inits++;

        protected override void OnReset() => Resets++;
    }

    sealed class History : Guess;

    sealed class Box : NotificationBase
    {
        public override string NotificationName => nameof(Box);

        protected override string TemplateAddress => AnyTemplate;

        public override void OnEscapeKeyBack() => Ui.BackNotification(NotificationName);

        protected override void OnInit() { }
    }
}
