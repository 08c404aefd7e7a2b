namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Covers the screen while a server works: what is being done, and optionally the place in the queue.</summary>
public sealed class WaitView(WaitData waitData) : BusyWindow
{
    /// <summary>The time is up, and the opener wanted to try again.</summary>
    public event Action? ActionTimeOutCallBack;

    /// <summary>Every second, for an opener that asks for the place in the queue.</summary>
    public event Action? ActionQueueCallback;

    /// <summary>The user has left the window with the back key.</summary>
    public event Action? ActionCancel;

    /// <summary>The wait window that was opened last, while it is open.</summary>
    public static WaitView? Instance => WindowManger.Inst.Find<WaitView>();

    protected override string TemplateAddress => "ui://Alert/Wait";

    /// <summary>Opens a wait window; whoever gets the answer closes it.</summary>
    public static WaitView Show(WaitData waitData)
    {
        var view = new WaitView(waitData);
        AppUIManager.Inst.OpenFGUIByWindow(view);
        return view;
    }

    public override void Back()
    {
        Close();
        ActionCancel?.Invoke();
    }

    /// <param name="rank">0 when nobody comes before.</param>
    public void SetQueue(int rank)
    {
        var queue = Root.Child<TextBlock>("queue");
        queue.Text = StrUtil.GetStr("正在排队中第{0}位", rank);
        queue.IsVisible = rank > 0;
    }

    protected override void Bind(Template root)
    {
        root.Say("title", waitData.title);
        Repeat(1, 1, () => ActionQueueCallback?.Invoke());
        Delay(waitData.time, () =>
        {
            Close();
            if (waitData.IsRetry)
                ActionTimeOutCallBack?.Invoke();
            else
                Tips.Show(waitData.OutTimeTips ?? Tips.NoAnswer);
        });
    }
}
