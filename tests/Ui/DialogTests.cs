using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Runtime;

namespace Mochuan.Tests.Ui;

public sealed class DialogTests
{
    readonly Stage stage = new();
    readonly Window window;
    readonly List<object> answers = [];

    public DialogTests()
    {
        // Wider than the stage: a click must still find what the eye sees.
        window = new Window { Width = 700, Height = 720, Content = stage };
        window.Show();
        AppUIManager.Inst.Stage = stage;
        stage.BackKey += StackEixtUIManger.Inst.DealHandler;
    }

    IEnumerable<string?> Texts
    {
        get
        {
            Dispatcher.UIThread.RunJobs();
            return stage.GetVisualDescendants().OfType<TextBlock>().Where(text => text.IsEffectivelyVisible).Select(text => text.Text);
        }
    }

    static void Run(double seconds) => World.Current.Step((int)Math.Ceiling(seconds / World.FrameSeconds) + 1);

    void Press(PhysicalKey key)
    {
        Dispatcher.UIThread.RunJobs();
        window.KeyPressQwerty(key, RawInputModifiers.None);
        window.KeyReleaseQwerty(key, RawInputModifiers.None);
        Run(0);
    }

    void Click(string caption)
    {
        Dispatcher.UIThread.RunJobs();
        var button = stage.GetVisualDescendants().OfType<Button>().Last(button => Equals(button.Content, caption) && button.IsEffectivelyVisible);
        var middle = button.TranslatePoint(new Point(button.Bounds.Width / 2, button.Bounds.Height / 2), window)!.Value;
        window.MouseDown(middle, MouseButton.Left);
        window.MouseUp(middle, MouseButton.Left);
    }

    [AvaloniaFact]
    public void An_alert_is_answered_by_click_and_by_key()
    {
        void Ask(AlertType type) => NewAlert.ShowAlert("要继续吗", type, answer => answers.Add(answer));

        Ask(AlertType.OK_CANCEL);
        Click("取消");
        Ask(AlertType.AGREE);
        Click("同意");
        Ask(AlertType.OK_CANCEL);
        Press(PhysicalKey.Enter);
        Ask(AlertType.OK_CANCEL);
        Press(PhysicalKey.Escape);
        Ask(AlertType.Ok);
        Press(PhysicalKey.Escape);

        Assert.Equal([BaseBox.EnumButtonClick.Cancel, BaseBox.EnumButtonClick.OK, BaseBox.EnumButtonClick.OK, BaseBox.EnumButtonClick.OK], answers);
        Assert.Empty(stage.Layers);
    }

    [AvaloniaFact]
    public void The_same_alert_opens_once_and_again_from_its_own_answer()
    {
        void Ask() => NewAlert.ShowAlert("重试", callBack: _ => Ask());

        Ask();
        Ask();
        Assert.Single(stage.Layers);
        Click("确定");
        Assert.Single(stage.Layers);
    }

    [AvaloniaFact]
    public void A_countdown_that_runs_out_closes_without_an_answer()
    {
        UIDialog.Show("对方请求数子是否同意", UIDialog.UIDialogType.YESNO, answer => answers.Add(answer), timer: 3);
        Run(1);
        Assert.Contains("2s", Texts);
        Run(2);
        Assert.Empty(stage.Layers);
        Assert.Empty(answers);
    }

    [AvaloniaFact]
    public void Toasts_stand_once_each_and_close_in_time_or_on_their_event()
    {
        Tips.Show("甲", countdownTime: 2);
        Tips.Show("乙", TipsShowTypeEnum.Countdown_Normal, 15, eventKey: eEventType.HideGamingTips);
        Run(1.5);
        Tips.Show("甲", countdownTime: 2);
        Assert.Equal(2, Texts.Count(text => text is "甲" or "乙"));

        Run(1);
        Assert.Contains("甲", Texts);
        Tips.CloseGamingTips();
        Assert.DoesNotContain("乙", Texts);
        Run(1);
        Assert.DoesNotContain("甲", Texts);
    }

    [AvaloniaFact]
    public void Each_wait_window_ends_in_its_own_time()
    {
        WaitView.Show("分析中", 4, onTimeOut: () => answers.Add("first"));
        WaitView.Show("请求中", 2);
        Run(2);
        Assert.Contains("请求超时，请检查网络后重试", Texts);
        Assert.NotNull(WaitView.Instance);
        Run(2);
        Assert.Null(WaitView.Instance);
        Assert.Equal(["first"], answers);
    }

    [AvaloniaFact]
    public void Tab_stays_in_the_open_window_and_the_focus_returns()
    {
        var below = new Button { Content = "below" };
        stage.Show(below, WindowLevel.Scene);
        Dispatcher.UIThread.RunJobs();
        below.Focus();

        NewAlert.ShowAlert("要继续吗");
        for (var presses = 0; presses < 5; presses++)
        {
            Press(PhysicalKey.Tab);
            Assert.False(below.IsFocused);
        }
        Press(PhysicalKey.Escape);
        Assert.True(below.IsFocused);
    }
}
