namespace Mochuan.Client.App;

/// <summary>Watches the gateway's connection and shows the busy ring, on any screen.</summary>
public sealed partial class uGlobalView : SingletonMono<uGlobalView>
{
    const double SecondsBeforeAsking = 30;
    const double UsualRingSeconds = 5;

    /// <summary>The user is asked after so many failed logins at the gateway in a row, since no screen shows them.</summary>
    const int FailuresBeforeAsking = 3;

    readonly Held<NewAlert> question = new();
    DelayedCall? askLater;
    int failures;

    protected override void OnCreated()
    {
        this.Listen(eEventType.OnQGWChannelDisConnected, OnQGWChannelDisConnected);
        this.Listen(eEventType.OnQGWChannelConnected, OnQGWChannelConnected);
        this.Listen(eEventType.OnSocketReconectedFailed, OnLoginUnanswered);
        this.Listen(eEventType.ShowWaitRing, ShowWaitRing);
        this.Listen(eEventType.HideWaitRing, HideWaitRing);
    }

    /// <summary>Short outages reconnect silently; after a long one the user is asked.</summary>
    void OnQGWChannelDisConnected(object[] data)
    {
        askLater?.Stop();
        // The next user has a connection of his own.
        askLater = UserSession.Current.Delay(SecondsBeforeAsking, AskAboutConnection);
    }

    void OnQGWChannelConnected(object[] data)
    {
        askLater?.Stop();
        failures = 0;
        question.Value?.Close();
    }

    void OnLoginUnanswered(object[] data)
    {
        if (!StorageAlert.Inst.IsServiceResting && ++failures % FailuresBeforeAsking == 0)
            AskWhetherToGoOn(StrUtil.GetStr("网络连接超时，请重试"));
    }

    void AskAboutConnection()
    {
        // Otherwise the user knows what is wrong.
        if (!StorageAlert.Inst.IsServiceResting)
            AskWhetherToGoOn(StrUtil.GetStr("重连失败，请检查网络连接"));
    }

    /// <summary>Reconnecting continues meanwhile, so the button to go on needs no action.</summary>
    void AskWhetherToGoOn(string reason) => question.Value = NewAlert.ShowAlert(reason, AlertType.RELOGIN_OR_CONTINUE, answer =>
    {
        if (answer != BaseBox.EnumButtonClick.OK)
            QLoginController.Inst.LogOut();
    });

    static void ShowWaitRing(object[] data) =>
        Ring.Show(data is [IConvertible seconds, ..] ? seconds.ToDouble(CultureInfo.InvariantCulture) : UsualRingSeconds);

    static void HideWaitRing(object[] data) => Ring.Close();
}
