using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Media;
using Mochuan.Client.Login;
using Mochuan.Client.Ui.Dialogs;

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

    [AvaloniaFact]
    public void The_host_is_called_by_its_own_names()
    {
        NativeUtilsWrapper.Inst.Host = phone;
        (Action Call, string Heard)[] cases =
        [
            (ParloHelp.OnOpenParloLogin, "ParloLogin"),
            (() => ParloHelp.OnOpenParloShareUrl(ParloHelp.ParloScene.Timeline, "url", "title", "text", []), "ParloShareUrl 1 url title text"),
            (() => ParloHelp.OpenParloMiniProgram("name", "path", ParloHelp.MiniProgramType.MiniProgramTypeTest), "OpenParloMiniProgram name path 1"),
            (ParloHelp.OnInitPaypal, "Init True"),
            (ParloHelp.OnOpenKakaoLoginByAccount, "loginBykakaoAccount"),
            (NativeUtilsWrapper.GetInstallPackagePremissionGrant, "GetInsatllPackagePremission"),
            (() => NativeUtilsWrapper.OpenNativeCameraView(NativeUtilsWrapper.CameraOrGallery.Gallery, "r", "m", "p", 600, 50, true), "_OpenGallery r m p 600 50 1"),
            (() => NativeUtilsWrapper.SaveImageToGallery("a/b.png", 600, 50), "_SaveImageToGallery a/b.png b.png 600 50"),
            (() => NativeUtilsWrapper.LaunchAndroidAppStore("market", "url"), "LaunchAndroidAppStore com.qivwq.mcwq market url"),
            (() => NativeUtilsWrapper.ClearAndSetBadge(3), "SetBadge 3"),
            (() => PermissionHelper.GetRecordPermission("p", "r", "yes", 7, "no"), "GetRecordPermission p r yes 7 no"),
        ];

        Assert.All(cases, row =>
        {
            row.Call();
            Assert.StartsWith(row.Heard, phone.Calls[^1]);
        });
    }

    [AvaloniaTheory]
    [InlineData("AndroidForLog", "YP分享错误 7", "YP未授权，暂时无法使用登录及分享")]
    [InlineData("AndroidForLog", "started", null)]
    [InlineData("LaunchFromYPCallBack", "a=1&gamedata=XYZ&lunmar_com_sid=2", "这不是有效的邀请链接")]
    [InlineData("LaunchFromYPCallBack", "a=1", null)]
    [InlineData("LaunchFromPLReq", """{ "gamedata": "XYZ" }""", "这不是有效的邀请链接")]
    [InlineData("LaunchFromPLReq", "", null)]
    public void Only_news_of_the_host_that_concerns_the_player_is_shown(string method, string payload, string? toast)
    {
        HostCallbacks.Receive(method, payload);
        OpenedLinks.Inst.OpenWaiting();

        Assert.Equal(toast, Texts.SingleOrDefault());
    }

    [AvaloniaTheory]
    [InlineData(UIDialogTimerOnBtn.DialogType.OK, 0, "确定")]
    [InlineData(UIDialogTimerOnBtn.DialogType.YESNOTIMER, 0, "确定")]
    [InlineData(UIDialogTimerOnBtn.DialogType.YESNOTIMER, 9, "同意")]
    [InlineData(UIDialogTimerOnBtn.DialogType.Ring, 9, "确定")]
    public void An_older_question_has_the_buttons_of_its_kind(UIDialogTimerOnBtn.DialogType type, int timer, string yes)
    {
        var answers = new List<UIDialog.ClickType>();

        UIDialogTimerOnBtn.Show(eEventType.HideGamingTips, "数子？", 9, timer, type, answers.Add);
        Run(0.5);
        Click(yes);

        Assert.Equal([UIDialog.ClickType.OK], answers);
    }

    [AvaloniaFact]
    public void The_oldest_dialogs_replace_each_other_without_an_answer()
    {
        var answers = new List<string>();

        LegacyUIDialog.Ok("甲", answer => answers.Add($"甲 {answer}"));
        LegacyUIDialog.Ring(1, answer => answers.Add($"乙 {answer}"));
        LegacyUIDialog.OkCancel("丙", answer => answers.Add($"丙 {answer}"));
        Run(2);
        Click("取消");
        LegacyUIDialog.Tip("戊", 1, answer => answers.Add($"戊 {answer}"));
        LegacyUIDialog.Tip("丁", 1, answer => answers.Add($"丁 {answer}"));
        Run(2);

        Assert.Equal(["丙 CANCEL", "丁 TIMEOUT"], answers);
    }

    [AvaloniaFact]
    public void The_hint_at_the_live_list_is_for_store_review_and_comes_once()
    {
        var seen = new List<bool>();

        foreach (var style in new[] { AppUIStyleType.Normal, AppUIStyleType.IosPreview, AppUIStyleType.IosPreview })
        {
            AppData.Inst.CurrentUIStyle = style;
            World.Current.Preferences.SetText(OneTimeHint.LastDay, "yesterday");
            LiveFirstTipsAlert.Show();
            seen.Add(WindowManger.Inst.Find<OneTimeHint>() is not null);
            AppUIManager.Inst.ClearAddPanel();
        }

        Assert.Equal([false, true, false], seen);
    }

    [AvaloniaTheory]
    [InlineData(true, "ui://CommonRes/avatar_1", 0)]
    [InlineData(false, "ui://CommonRes/avatar_2", 1)]
    public void Pictures_come_round_again_or_end_on_the_last(bool loop, string shown, int ends)
    {
        var (picture, ended) = (new Picture(), 0);
        var animation = new UISpriteAnimationMultiAtlas(picture, ["ui://CommonRes/avatar_2", "ui://CommonRes/avatar_1"], framesPerSecond: 1, loop);
        new SceneObject().Add(animation).onFinished += () => ended++;

        Run(2.5);

        Assert.Equal((shown, ends), (picture.Address, ended));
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

        UIToast.Show("相册", eEventType.HideAllDialog);
        UIToast.CloseUIToast();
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
