using Avalonia.Data;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Toasts: short texts that show for a few seconds above everything and take no taps.</summary>
public sealed class Tips : SingletonMono<Tips>
{
    /// <summary>Toasts begin below the middle, where dialogs stand, unless a board reaches lower: they cover no more than its last two lines.</summary>
    const double ShareAbove = 0.63, AboveFoot = 104;

    /// <summary>What is read in a second, as <see cref="StringHelper.TrueLength"/> counts.</summary>
    const double LettersASecond = 15;

    readonly List<Toast> open = [];
    Template places = null!;

    /// <summary>The pages of the template's switch "look".</summary>
    enum Look
    {
        Ink,
        White,
        Wait,
    }

    /// <summary>Set while something covers the stage that nothing can be drawn over: toasts then keep to its title bar.</summary>
    public bool KeepsToTitleBar
    {
        set => places.Pages("titleBar").Page = value ? 1 : 0;
    }

    /// <summary>Shows a text, which is already in the player's language. Each toast ends in its own time.</summary>
    public static void Show(
        string content,
        TipsShowTypeEnum showType = TipsShowTypeEnum.Normal,
        double countdownTime = 2,
        TipsPositionEnum position = TipsPositionEnum.Normal,
        eEventType eventKey = 0)
    {
        var countsDown = showType == TipsShowTypeEnum.Countdown_Normal;
        var toast = Inst.Open(content, showType == TipsShowTypeEnum.Special ? Look.White : Look.Ink, countdownTime, position, eventKey, countsDown);
        if (countsDown)
            toast.Tick = Inst.CountDown(toast.Root.Child<TextBlock>("countDown"), countdownTime);
    }

    public static string NoAnswer => StrUtil.GetStr("请求超时，请检查网络后重试");

    /// <summary>Says nothing while an alert names the true reason: the service cannot store anything.</summary>
    public static void TellNoAnswer()
    {
        if (!StorageAlert.Inst.IsServiceResting)
            Show(NoAnswer);
    }

    /// <summary>A toast whose text itself names the seconds that are left.</summary>
    public static void ShowCounting(Func<int, string> content, int seconds, eEventType eventKey)
    {
        var toast = Inst.Open(content(seconds), Look.Ink, seconds, eventKey: eventKey, countsDown: true);
        toast.Tick = Inst.Repeat(1, 1, () => toast.Root.Say("content", content(--seconds)));
    }

    /// <summary>A light toast, for what is said over a dark ground.</summary>
    public static void ShowWhite(string content, double countdownTime = 2) => Inst.Open(content, Look.White, countdownTime);

    /// <summary>A toast that tells what is under way.</summary>
    public static void ShowWait(string content, double countdownTime = 2) => Inst.Open(content, Look.Wait, countdownTime);

    /// <summary>Takes away the countdowns that wait for the opponent's answer.</summary>
    public static void CloseGamingTips() => Msgs.Inst.Fire(eEventType.HideGamingTips);

    /// <summary>Takes away the latest toast with this text.</summary>
    internal void Close(string content)
    {
        if (open.FindLast(toast => toast.Content == content) is { } latest)
            Close(latest);
    }

    protected override void OnCreated()
    {
        places = Template.Load("ui://Alert/TipPlaces");
        AppUIManager.Inst.Stage.Toasts.Children.Add(places);
        AppUIManager.Inst.Stage.BeforeBackKey += CloseAll;
        this.Listen(eEventType.TIP_CLOSE, _ => CloseAll());
    }

    /// <param name="countsDown">It ends with its seconds; any other stays as long as its text takes to read.</param>
    Toast Open(
        string content, Look look, double seconds, TipsPositionEnum position = TipsPositionEnum.Normal, eEventType eventKey = 0, bool countsDown = false)
    {
        var root = Template.Load("ui://Alert/Tips");
        root.Pages("look").Page = (int)look;
        root.Say("content", content);
        places.Child<StackPanel>(position.ToString()).Children.Add(root);
        Place();
        // A screen that opens with the toast is there only now.
        Delay(0, Place);

        var toast = new Toast(content, root, eventKey);
        toast.End = Delay(countsDown ? seconds : Math.Max(seconds, StringHelper.TrueLength(content) / LettersASecond), () => Close(toast));
        toast.OnEvent = _ => Close(toast);
        if (eventKey != 0)
            Msgs.Inst.Reg(eventKey, toast.OnEvent);
        open.Add(toast);
        Overlap(content);
        return toast;
    }

    void Place()
    {
        var (stage, toasts) = (AppUIManager.Inst.Stage, places.Child<StackPanel>("Normal"));
        if (toasts.Children.Count == 0)
            return;
        stage.UpdateLayout();
        var top = ToastPlace.Find(stage, Math.Max(Stage.GetUnitsHigh(stage) * ShareAbove, stage.FootTop - AboveFoot), toasts);
        // Below the styles, so that the page "titleBar" still has its say.
        toasts.SetValue(Layoutable.MarginProperty, new Thickness(0, top, 0, 0), BindingPriority.Template);
    }

    /// <summary>Of toasts with one text only the latest is seen.</summary>
    void Overlap(string content)
    {
        var same = open.FindAll(toast => toast.Content == content);
        same.ForEach(toast => toast.Root.IsVisible = toast == same[^1]);
    }

    void CloseAll() => open.ToList().ForEach(Close);

    void Close(Toast toast)
    {
        if (!open.Remove(toast))
            return;
        toast.End?.Stop();
        toast.Tick?.Stop();
        if (toast.ClosingEvent != 0)
            Msgs.Inst.UnReg(toast.ClosingEvent, toast.OnEvent!);
        ((Panel)toast.Root.Parent!).Children.Remove(toast.Root);
        Overlap(toast.Content);
    }

    sealed record Toast(string Content, Template Root, eEventType ClosingEvent)
    {
        public DelayedCall? End { get; set; }

        public DelayedCall? Tick { get; set; }

        public CallBack? OnEvent { get; set; }
    }
}
