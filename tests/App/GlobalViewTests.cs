using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.App;

public sealed class GlobalViewTests
{
    static bool IsAsked => WindowManger.Inst.Find<NewAlert>() is not null;

    static void Pass(int seconds) => World.Current.Step(seconds * 40);

    [AvaloniaFact]
    public void A_lost_connection_is_the_users_affair_only_when_it_stays_lost()
    {
        var window = new Window { Content = new Stage() };
        window.Show();
        var noService = new TaskCompletionSource<bool>().Task;
        AppRoot.Inst.Start((Stage)window.Content, () => noService, window.Close);
        FailToLogIn(2);
        Assert.False(IsAsked);
        FailToLogIn(1);
        Assert.True(IsAsked);
        Msgs.Inst.Fire(eEventType.OnQGWChannelConnected);
        Assert.False(IsAsked);

        UserInfoData.Inst.Self.uid = 7;
        Msgs.Inst.Fire(eEventType.OnQGWChannelDisConnected);
        Pass(20);
        Msgs.Inst.Fire(eEventType.OnQGWChannelConnected);
        Pass(40);
        Assert.False(IsAsked);

        Msgs.Inst.Fire(eEventType.OnQGWChannelDisConnected);
        Pass(20);
        Msgs.Inst.Fire(eEventType.OnQGWChannelDisConnected);
        Pass(29);
        Assert.False(IsAsked);
        Pass(2);
        Assert.True(IsAsked);

        Msgs.Inst.Fire(eEventType.OnQGWChannelConnected);
        Assert.False(IsAsked);

        static void FailToLogIn(int times)
        {
            for (var i = 0; i < times; i++)
                Msgs.Inst.Fire(eEventType.OnSocketReconectedFailed);
        }
    }
}
