using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Mochuan.Client.App;
using Mochuan.Client.Web;

namespace Mochuan.Tests.Features.Home;

public sealed class HomePageScreenTests : ClientTests
{
    [AvaloniaFact]
    public void Settings_outlive_the_client_on_the_device_and_with_the_service()
    {
        var client = Open("one");
        client.LogIn("青山");
        OpenPrivacy();
        client.Click("ChessStyleTestbtn");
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
        Assert.Equal((false, 2, 26), client.In(() => (XmlSetting.Inst.m_PutStoneConfirmPlayer, XmlSetting.Inst.m_LiveShieldState, XmlSetting.Inst.m_LiveShieldGrade)));
        client.Click("livebtn");
        Assert.True(client.Find<RadioButton>("Show9duanBtn").IsChecked);

        void OpenPrivacy()
        {
            client.Until(() => client.Screen == SceneType.MainScene);
            client.Click("UserIcon");
            client.Click("privacybtn");
            client.Until(() => client.Find<CheckBox>("ChessStyleTestbtn").IsEnabled);
        }
    }

    [AvaloniaFact]
    public void A_reminder_is_still_there_when_the_announcements_are_opened_again_and_can_be_given_up()
    {
        var client = OpenAsGuest("one");
        client.Click("NavigationPreview");
        client.Until(() => client.FindAll<Button>("PreviewSubscribe").Count() > 6);
        client.Click(client.FindAll<Button>("PreviewSubscribe").ElementAt(6));
        client.Until(() => Reminders() == 1);

        client.Click("colsePreview");
        client.Click("NavigationPreview");
        client.Until(() => Reminders() == 1);
        client.Click("PreviewSubscribeCancel");
        client.Click("sure");
        client.Until(() => Reminders() == 0);

        int Reminders() => client.FindAll<Button>("PreviewSubscribeCancel").Count();
    }
}
