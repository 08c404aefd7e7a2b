using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Runtime;

namespace Mochuan.Tests.Ui;

/// <summary>What only a phone or an older screen would use.</summary>
public sealed class OlderUiTests : StageFixture
{
    readonly RecordingHost phone = new();

    [AvaloniaFact]
    public void Only_a_phone_asks_for_consent_and_only_until_it_is_given()
    {
        var steps = new List<string>();
        void Start() => StandShowView.AfterConsent(() => steps.Add("on"), () => steps.Add("quit"));

        Start();
        NativeUtilsWrapper.Inst.Host = phone;
        Start();
        Run(0.5);
        Press(PhysicalKey.Escape);
        Run(0.5);
        Click("确定");
        Start();
        Run(0.5);
        Click(Find<Button>("OkButton"));
        Start();

        Assert.Equal(["on", "quit", "on", "on"], steps);
        Assert.Equal(["RequestNotificationPermission"], phone.Calls);
    }

    [AvaloniaFact]
    public void Plug_ins_get_their_arguments_in_their_own_order()
    {
        Assert.False(CorvinCommon.IsPLInstalled || CorvinCommon.IsYPInstalled);
        NativeUtilsWrapper.Inst.Host = phone;

        YpHelper.YpShareImage(YpHelper.YpScene.Ypzone, "board.png");
        YpHelper.YpShareUrl(YpHelper.YpScene.Ypzone, "title", "summary", "url", "image", "app");
        HostCallbacks.Receive("PLLoginCallback", "-2");
        HostCallbacks.Receive("PLLoginCallback", "0;code");

        const string Consent = "setIsPermissionGranted True Unknown";
        Assert.Equal(
            [Consent, "YPShareImageToYPZONE 墨川少儿围棋 board.png", Consent, "YPShareUrlToYPZONE title summary url image", "ParloGetOpenId code"],
            phone.Calls);
    }

    [AvaloniaTheory]
    [InlineData("0", 3, "0", false)]
    [InlineData("0", 0.4, "0", true)]
    [InlineData("0", 3, "-1", true)]
    [InlineData("-1", 0, null, true)]
    public void The_store_page_opens_unless_the_prompt_was_seen(string requested, double seconds, string? launched, bool opens)
    {
        NativeUtilsWrapper.Inst.Host = phone;

        GoogleInAppReview.Inst.RequestReview("https://example.org/app");
        HostCallbacks.Receive("OnReviewRequested", requested);
        Run(seconds);
        if (launched is not null)
            HostCallbacks.Receive("OnReviewLaunched", launched);

        Assert.Equal((launched is not null, opens), (phone.Calls.Contains("launchReviewFlow"), phone.Calls[^1].StartsWith("OpenBrowser")));
    }

    [AvaloniaFact]
    public void A_timed_question_answers_once_by_button_event_or_its_time()
    {
        var answers = new List<UIDialog.ClickType>();
        Action[] endings = [() => Click("确定"), () => Msgs.Inst.Fire(eEventType.HideGamingTips), () => { }];

        foreach (var end in endings)
        {
            AppUIManager.Inst.OpenFGUIByWindow(new UIDialogTimerOnBtn("数子？", eEventType.HideGamingTips, 12, 4, answers.Add));
            Run(2);
            Assert.Contains("10", Texts);
            end();
            Run(3);
        }

        Assert.Equal([UIDialog.ClickType.OK, UIDialog.ClickType.CLOSE, UIDialog.ClickType.CANCEL], answers);
    }

    [AvaloniaFact]
    public void The_older_toast_and_ring_go_when_they_are_told()
    {
        UIToast.Show("相机", eEventType.HIDE_DIALOG_TOAST);
        UIWaitRing.Show(5);
        UIWaitRing.Show(9);
        Run(0.5);
        Assert.Contains("相机", Texts);

        Msgs.Inst.Fire(eEventType.HIDE_DIALOG_TOAST);
        UIWaitRing.Hide();
        UIDialogTimer.WaitRing(eEventType.HideGamingTips, 30, 30);
        Msgs.Inst.Fire(eEventType.HideGamingTips);
        Run(0.5);

        Assert.Empty(Texts);
    }

    [AvaloniaFact]
    public void Dots_come_round_again_and_masks_play_once()
    {
        var (text, carrier) = (new TextBlock(), new SceneObject());
        carrier.Add(new WaitingText(text, "等待"));
        carrier.Add(new PanelMaskAccount(text, [Brushes.Transparent, Brushes.Black], delay: 1, framesPerSecond: 1));

        (string?, IBrush?)[] seen = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            Run(1);
            return (text.Text, text.OpacityMask);
        })];

        Assert.Equal([("等待.", Brushes.Transparent), ("等待..", Brushes.Black), ("等待...", Brushes.Black), ("等待", Brushes.Black)], seen);
    }

    [AvaloniaFact]
    public void A_dragged_child_stays_in_its_rectangle()
    {
        var (child, ends) = (new Border { Width = 20, Height = 20, Background = Brushes.Black }, 0);
        var window = new Window { Width = 200, Height = 200, Content = new Canvas { Children = { child } } };
        child.SetGObjectDrag(new(0, 0, 100, 100), onEnd: () => ends++);
        window.Show();

        window.MouseDown(new(5, 5), MouseButton.Left);
        window.MouseMove(new(45, 190));
        window.MouseUp(new(45, 190), MouseButton.Left);
        window.MouseMove(new(50, 90));

        Assert.Equal((40, 80, 1), (Canvas.GetLeft(child), Canvas.GetTop(child), ends));
    }
}
