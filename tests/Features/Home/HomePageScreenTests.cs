using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.VisualTree;
using home_page_svr;
using Mochuan.Client.Features.Home;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.Features.Home;

public sealed class HomePageScreenTests : ClientTests
{
    [AvaloniaFact]
    public void Settings_outlive_the_client_on_the_device_and_with_the_service()
    {
        var client = SignIn("青山");
        OpenPrivacy();
        client.Click("ChessStyleTestbtn");
        client.Click("globalbtn");
        client.Click("zuobiaobtn");
        client.Click("gamebtn");
        client.ClickAt(client.Find<CheckBox>("luozi19btn"), new Point(20, 34));
        client.Click("livebtn");
        client.Click("Show9duanBtn");

        // The service answers in order: once it has told the flags again, it has taken the change.
        client.Press(PhysicalKey.Escape);
        OpenPrivacy();
        client.Restart();
        OpenPrivacy();
        Assert.Equal((true, false), (client.Find<CheckBox>("showRankbtn").IsChecked, client.Find<CheckBox>("ChessStyleTestbtn").IsChecked));
        Assert.Equal((false, true, 2, 26), client.In(() => (
            XmlSetting.Inst.m_PutStoneConfirmPlayer, XmlSetting.Inst.m_AxisPlayerState, XmlSetting.Inst.m_LiveShieldState, XmlSetting.Inst.m_LiveShieldGrade)));
        client.Click("livebtn");
        Assert.True(client.Find<RadioButton>("Show9duanBtn").IsChecked);

        void OpenPrivacy()
        {
            client.Until(() => client.Screen == SceneType.MainScene);
            client.In(() => Entrances.Open.Settings());
            client.Click("privacybtn");
            client.Until(() => client.Find<CheckBox>("ChessStyleTestbtn").IsEnabled);
        }
    }

    [AvaloniaFact]
    public void What_the_service_has_not_told_is_asked_for_again_and_shown_as_nothing_until_then()
    {
        var client = SignIn("青山");
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        Server.Context.Web.Faults.Loses = path => path.Contains("news") || path.Contains("rank");
        foreach (var tab in new[] { 1, 3 })
        {
            client.Click(client.Find<StackPanel>("Tabs").Children[tab]);
            client.Until(() => client.FindAll<Button>("retry").Any());
            Assert.False(client.Shows("暂无内容"));
        }
        // The other list did not get this one's answer.
        client.Click(client.Find<UniformGrid>("kinds").Children[1]);
        client.Until(() => client.FindAll<Button>("retry").Any());
        Server.Context.Web.Faults.Loses = _ => false;
        client.Click("retry");
        client.Until(() => client.Find<ItemsControl>("AllList").ItemCount > 0);
        client.Click(client.Find<StackPanel>("Tabs").Children[1]);
        client.Until(() => client.Shows("陪练·青石"));

        Server.Gateway.Faults.Loses = (type, _) => type == ServerType.SVR_TYPE_USER_INFO_PANEL_SVR;
        client.In(() => Entrances.Open.Settings());
        client.Click("privacybtn");
        client.PassUntil(() => client.FindAll<Button>("retry").Any());
        Assert.Equal((false, null), (client.Find<CheckBox>("showRankbtn").IsEnabled, client.Find<CheckBox>("showRankbtn").IsChecked));
        Server.Gateway.Faults.Loses = (_, _) => false;
        client.Click("retry");
        client.Until(() => client.Find<CheckBox>("showRankbtn") is { IsEnabled: true, IsChecked: true });
    }

    [AvaloniaFact]
    public void What_pages_ask_by_themselves_is_missed_in_silence()
    {
        Service.BeginGame();
        var client = SignIn("青山");
        client.Until(() => client.FindAll<TextBlock>("NickL").Any());
        client.Click(client.FindAll<TextBlock>("NickL").First());
        client.PassUntil(() => client.Screen == SceneType.GrandstandScene);
        Server.Gateway.Faults.Loses = (server, _) => server != ServerType.SVR_TYPE_QGW;
        client.Press(PhysicalKey.Escape);
        client.Click("WeiQiButton");
        var opened = client.World.Time;
        client.PassUntil(() => client.Shows(Tips.NoAnswer) || client.World.Time > opened + 2 * ChannelMgr.OutOfTime);
        Assert.False(client.Shows(Tips.NoAnswer));
    }

    [AvaloniaFact]
    public void Each_tab_of_the_live_list_has_the_games_of_its_kind()
    {
        Service.BeginGame();
        var client = SignIn("青山");
        client.Until(() => Lists("擂台") && Lists("甲"));
        client.Click("MatchButton");
        client.Until(() => Lists("擂台") && !Lists("甲"));
        client.Click("ZhanNeiButton");
        client.Until(() => !Lists("擂台") && Lists("甲"));

        bool Lists(string text) => client.Find<ItemsControl>("AllList").GetVisualDescendants().OfType<TextBlock>().Any(block => block.Text?.StartsWith(text, StringComparison.Ordinal) == true);
    }

    [AvaloniaFact]
    public void A_reminder_is_still_there_when_the_announcements_are_opened_again_and_can_be_given_up()
    {
        var client = OpenAsGuest("one");
        client.Click("NavigationPreview");
        client.Until(() => client.FindAll<Button>("PreviewSubscribe").Count() > 6);
        client.Click(client.FindAll<Button>("PreviewSubscribe").ElementAt(6));
        client.Until(() => Reminders() == 1);

        client.Click("close");
        client.Click("NavigationPreview");
        client.Until(() => Reminders() == 1);
        client.Click("PreviewSubscribeCancel");
        client.Click("sure");
        client.Until(() => Reminders() == 0);

        int Reminders() => client.FindAll<Button>("PreviewSubscribeCancel").Count();
    }

    [AvaloniaFact]
    public void A_reminder_is_asked_for_only_once_notifications_are_allowed()
    {
        var client = OpenAsGuest("one");
        client.In(() => NativeUtilsWrapper.Inst.Host = new HostWithSettings());
        client.Click("NavigationPreview");
        client.Until(() => client.Shows("通知未开启") && client.FindAll<Button>("PreviewSubscribe").Count() > 6);
        client.Click(client.FindAll<Button>("PreviewSubscribe").ElementAt(6));
        client.Until(() => client.Shows("是否接收直播订阅推送"));
        Assert.Empty(client.FindAll<Button>("PreviewSubscribeCancel"));

        client.Click("sure");
        client.Until(() => client.FindAll<Button>("PreviewSubscribeCancel").Any());
        Assert.False(client.Shows("通知未开启"));
    }

    [AvaloniaFact]
    public void A_slide_stays_as_long_as_the_pointer_rests_on_it()
    {
        var client = OpenAsGuest("one");
        client.Until(() => client.FindAll<Carousel>("hotSlideShowList").Any(list => list.ItemCount == 4));
        var slides = client.Find<Carousel>("hotSlideShowList");
        client.Click("select3");
        client.World.Step(400);
        Assert.Equal(3, slides.SelectedIndex);
        client.Click(client.Find<StackPanel>("Tabs").Children[1]);
        client.World.Step(400);
        Assert.Equal(0, slides.SelectedIndex);
    }

    [AvaloniaFact]
    public void Without_a_banner_that_can_be_shown_the_service_is_asked_again_only_after_a_pause()
    {
        var client = OpenAsGuest("one");
        client.Until(() => client.FindAll<Carousel>("hotSlideShowList").Any());
        var slides = client.Find<Carousel>("hotSlideShowList");
        client.Until(() => slides.ItemCount == 4);
        using (client.World.Enter())
            MainIosModeViewController.Instance!.SetAdBannerListInfo(new() { result = 0, banner_item = { new() { banner_type = 99 } } });
        Assert.Equal(0, slides.ItemCount);

        var since = client.World.Time;
        for (var second = 0; second < 40 && slides.ItemCount == 0; second++)
        {
            // Time must not outrun the service: it answers in order, so this reply comes after any banners.
            client.World.Step(40);
            var reply = client.In(() => MainPageService.Inst.HomePageConfirmPopupRequest(client.World.Root, default));
            client.Until(() => reply.IsCompleted);
        }
        Assert.Equal(4, slides.ItemCount);
        Assert.True(client.World.Time - since > 29);
    }

    [AvaloniaFact]
    public void Another_language_leads_back_over_the_profile_to_a_home_page_that_brings_no_notices_again()
    {
        var answers = 0;
        Server.Gateway.Faults.Loses = (server, message) =>
        {
            if ((server, message) == (ServerType.SVR_TYPE_HomePageSvr, (int)ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP))
                answers++;
            return false;
        };
        var client = OpenAsGuest("one");
        client.Until(() => answers == 1);
        HearOut();
        client.In(() => LanguageLoader.inst.isShowSelectLanguage = 1);
        client.Click("UserIcon");
        client.Until(() => client.FindAll<TextBlock>("playerName").Any());
        client.Click("setBtn");
        client.Click("Japanese");
        foreach (var name in new[] { "account", "playerName" })
        {
            client.Until(() => client.FindAll<TextBlock>(name).Any());
            client.Press(Avalonia.Input.PhysicalKey.Escape);
        }
        client.Until(() => client.In(() => WindowManger.Inst.Top) is null);
        client.World.Step(80);
        HearOut();
        Assert.Equal(1, answers);

        void HearOut()
        {
            // The service answers in order.
            var last = client.In(() => MainPageService.Inst.FetchBannerListRequest(client.World.Root));
            client.Until(() => last.IsCompleted);
        }
    }

    [AvaloniaFact]
    public void A_notice_with_a_countdown_can_be_confirmed_only_at_its_end()
    {
        var client = OpenAsGuest("one");
        var notice = new HomePageReportPopup { button_stlye = 1, count_down = 3, countdown_confirm_button_text = "还有{0}秒" };
        using (client.World.Enter())
            AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(notice, HomePageReportPopupSceneType.HomePageReportPopupSceneType_Homepage));
        Assert.Equal(("还有3秒", false), client.In(() => WindowButton()));

        client.World.Step(125);
        client.Click("ConfirmButton");
        Assert.Empty(client.FindAll<Button>("ConfirmButton"));

        (string?, bool) WindowButton()
        {
            AppUIManager.Inst.Stage.UpdateLayout();
            return (client.Find<TextBlock>("buttonDesc").Text, client.Find<Button>("ConfirmButton").IsEnabled);
        }
    }

    /// <summary>Allows notifications once its settings have been opened.</summary>
    sealed class HostWithSettings : IHost
    {
        bool isAllowed;

        public object? Call(string hostClass, string method, params object[] arguments) => isAllowed |= method == "OpenAppSettings";
    }
}
