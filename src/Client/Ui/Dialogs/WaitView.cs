using Avalonia.Controls;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Covers the screen while a server works: what is being done, and at will the place in the queue.</summary>
public sealed class WaitView(string title, double seconds, string outTimeTips, Action? onTimeOut) : FGUIWindowBaseView
{
    /// <summary>Darker than under a dialog: the mark and its text stand on it directly.</summary>
    public const double Dimming = 0.82;

    TextBlock queue = null!;

    protected override string TemplateAddress => "ui://Alert/Wait";

    public override double alphaModalLayer => Dimming;

    /// <summary>The wait window that was opened last, while it is open.</summary>
    public static WaitView? Instance => WindowManger.Inst.Find<WaitView>();

    /// <summary>Opens a wait window; whoever gets the answer closes it. When the time runs out first it closes and
    /// either runs the action or, without one, says so in a toast.</summary>
    public static WaitView Show(string title, double seconds, string outTimeTips = "请求超时，请检查网络后重试", Action? onTimeOut = null)
    {
        var view = new WaitView(title, seconds, outTimeTips, onTimeOut);
        AppUIManager.Inst.OpenFGUIByWindow(view);
        return view;
    }

    public void SetQueue(int rank)
    {
        queue.Text = StrUtil.GetStr("正在排队中第{0}位", rank);
        queue.IsVisible = true;
    }

    protected override void Bind(Template root)
    {
        root.Child<TextBlock>("title").Text = StrUtil.GetStr(title);
        queue = root.Child<TextBlock>("queue");
        queue.IsVisible = false;
        Delay(seconds, () =>
        {
            Close();
            if (onTimeOut != null)
                onTimeOut();
            else
                Tips.Show(StrUtil.GetStr(outTimeTips));
        });
    }
}
