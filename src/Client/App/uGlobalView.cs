using System.Globalization;

namespace Mochuan.Client.App;

/// <summary>Watches the gateway's connection and shows the busy ring, on any screen.</summary>
public sealed partial class uGlobalView : SingletonMono<uGlobalView>
{
    const double SecondsBeforeAsking = 30;
    const double UsualRingSeconds = 5;

    readonly Held<NewAlert> reconnectFailed = new();
    DelayedCall? askLater;

    protected override void OnCreated()
    {
        this.Listen(eEventType.OnQGWChannelDisConnected, OnQGWChannelDisConnected);
        this.Listen(eEventType.OnQGWChannelConnected, OnQGWChannelConnected);
        this.Listen(eEventType.ShowWaitRing, ShowWaitRing);
        this.Listen(eEventType.HideWaitRing, HideWaitRing);
    }

    /// <summary>Short outages reconnect silently; after a long one the user is asked.</summary>
    void OnQGWChannelDisConnected(object[] data)
    {
        askLater?.Stop();
        askLater = Delay(SecondsBeforeAsking, AskAboutConnection);
    }

    void OnQGWChannelConnected(object[] data)
    {
        askLater?.Stop();
        reconnectFailed.Value?.Close();
    }

    void AskAboutConnection()
    {
        // Nobody is signed in any more, or the user knows what is wrong.
        if (UserInfoData.Inst.Self.uid == 0 || StorageAlert.Inst.IsServiceResting)
            return;
        reconnectFailed.Value = NewAlert.ShowAlert(StrUtil.GetStr("重连失败，请检查网络连接"), AlertType.RELOGIN_OR_CONTINUE, answer =>
        {
            if (answer != BaseBox.EnumButtonClick.OK)
                QLoginController.Inst.LogOut();
        });
    }

    static void ShowWaitRing(object[] data) =>
        Ring.Show(data is [IConvertible seconds, ..] ? seconds.ToDouble(CultureInfo.InvariantCulture) : UsualRingSeconds);

    static void HideWaitRing(object[] data) => Ring.Close();
}
