using proto.system_notice;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Receives notifications. Without a phone's push kit they come over the gateway and show in the window.</summary>
public sealed partial class JPushPlugin : SessionSingleton<JPushPlugin>
{
    const double SecondsForTheHost = 0.1;

    /// <summary>Has the user allow notifications: by the host's own question, or else in its settings.</summary>
    /// <param name="allowed">Runs once they are allowed.</param>
    public static void OpenNotificationPermission(Component owner, string tip, Action allowed)
    {
        if (NativeUtilsWrapper.CheckNotificationPremission())
            allowed();
        else
            Try(NativeUtilsWrapper.RequestNotificationPermission, otherwise: OfferSettings);

        void OfferSettings() => NewAlert.Confirm(
            tip, () => Try(NativeUtilsWrapper.OpenAppSettings, otherwise: () => Tips.Show(StrUtil.GetStr("通知未开启"))), title: StrUtil.GetStr("权限"));

        void Try(Action ask, Action otherwise)
        {
            ask();
            owner.Delay(SecondsForTheHost, () => (NativeUtilsWrapper.CheckNotificationPremission() ? allowed : otherwise)());
        }
    }

    internal static void OnReceiveNotification(int result, int msgID, byte[]? body)
    {
        if (result != 0 || msgID != (int)PushMessageId.Notification || !NativeUtilsWrapper.CheckNotificationPremission())
            return;
        var message = JsonFields.ReadJson(NetMessage.DecodeProto<SystemMessageNotify>(body)?.message ?? "");
        var content = message.GetJsonString("content");
        // A question must not cover a running game.
        if (SceneMgr.Inst.IsPlaying)
            Tips.Show(content);
        else
            NewAlert.Confirm(content, () => Open(message), OkBtnText: StrUtil.GetStr("观战"), title: message.GetJsonString("title"));
    }

    static void Open(JsonElement message) => HandleJPushExtras(message.GetJsonDictionary("extras"), message.GetJsonString("msgId"));

    static void HandleJPushExtras(JsonElement extras, string msgId)
    {
        if (extras.ValueKind != JsonValueKind.Object)
        {
            Log.Error("A notification cannot be read");
            return;
        }
        JPushController.Inst.PushBusinessProcess(extras);
        JPushController.Inst.ClientPushClickReport(extras.GetJsonString("push_uuid"), msgId);
    }
}
