using Avalonia.Controls;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Toasts: short texts that show for a few seconds above everything and take no taps.</summary>
public sealed class Tips : SingletonMono<Tips>
{
    readonly List<Toast> open = [];
    Template places = null!;

    /// <summary>Shows a text, which is already in the player's language. A text that is still there stays longer instead of standing twice.</summary>
    public static void Show(
        string content,
        TipsShowTypeEnum showType = TipsShowTypeEnum.Normal,
        double countdownTime = 2,
        TipsPositionEnum position = TipsPositionEnum.Normal,
        eEventType eventKey = 0) => Inst.Open(content, showType, countdownTime, position, eventKey);

    /// <summary>Takes away the countdowns that wait for the opponent's answer.</summary>
    public static void CloseGamingTips() => Msgs.Inst.Fire(eEventType.HideGamingTips);

    protected override void OnCreated()
    {
        places = Template.Load("ui://Alert/TipPlaces");
        AppUIManager.Inst.Stage.Toasts.Children.Add(places);
        Msgs.Inst.Reg(eEventType.TIP_CLOSE, _ => open.ToList().ForEach(Close));
    }

    void Open(string content, TipsShowTypeEnum showType, double seconds, TipsPositionEnum position, eEventType eventKey)
    {
        if (open.Find(toast => toast.Content == content) is { } same)
            Close(same);
        var root = Template.Load("ui://Alert/Tips");
        root.Child<TextBlock>("content").Text = content;
        places.Child<StackPanel>(position.ToString()).Children.Add(root);

        var toast = new Toast(content, root, eventKey);
        toast.End = Delay(seconds, () => Close(toast));
        toast.OnEvent = _ => Close(toast);
        if (eventKey != 0)
            Msgs.Inst.Reg(eventKey, toast.OnEvent);
        if (showType == TipsShowTypeEnum.Countdown_Normal)
            CountDown(toast, seconds);
        open.Add(toast);
    }

    void CountDown(Toast toast, double left)
    {
        var countDown = toast.Root.Child<TextBlock>("countDown");
        countDown.IsVisible = true;
        countDown.Text = FormattableString.Invariant($"{left}s");
        toast.Tick = Repeat(1, 1, () => countDown.Text = FormattableString.Invariant($"{--left}s"));
    }

    void Close(Toast toast)
    {
        if (!open.Remove(toast))
            return;
        toast.End?.Stop();
        toast.Tick?.Stop();
        if (toast.ClosingEvent != 0)
            Msgs.Inst.UnReg(toast.ClosingEvent, toast.OnEvent!);
        ((Panel)toast.Root.Parent!).Children.Remove(toast.Root);
    }

    sealed record Toast(string Content, Template Root, eEventType ClosingEvent)
    {
        public DelayedCall? End { get; set; }

        public DelayedCall? Tick { get; set; }

        public CallBack? OnEvent { get; set; }
    }
}
