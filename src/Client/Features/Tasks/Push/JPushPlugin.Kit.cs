namespace Mochuan.Client.Features.Tasks;

/// <summary>The push kit of a phone.</summary>
public sealed partial class JPushPlugin
{
    const string Kit = "com.qivwq.mcwq.PushKit";
    const double SecondsToRegister = 2.1;

    int callbackId;
    string registrationId = "";
    Action<string>? CheckNotificationPremissionCB;

    static IHost Host => NativeUtilsWrapper.Inst.Host;

    public static void OnOpenNotification(string text) => Open(JsonFields.ReadJson(text));

    /// <summary>The client was started from a notification.</summary>
    public static void HandleIntent(string text)
    {
        var intent = JsonFields.ReadJson(text);
        if (intent.GetJsonString("intentkey") == "JMessageExtra")
            HandleJPushExtras(JsonFields.ReadJson(intent.GetJsonString("intentvalue")).GetJsonDictionary("n_extras"), msgId: "");
    }

    /// <summary>Registers the user, if notifications are allowed.</summary>
    public void Init(string alias, string[] tags)
    {
        if (!NativeUtilsWrapper.CheckNotificationPremission())
            return;
        if (NativeUtilsWrapper.IsPhone)
            Run(StartKit(alias, tags));
        else
            // Over the user's own connection, the user's number is the address.
            JPushController.Inst.JPushRegistrationReportRequest($"{UserInfoData.Inst.Self.uid}", alias);
    }

    public void OnGetRegistrationId(string id) => registrationId = id;

    public void OnCheckNotificationPremissionIOS(string status) => CheckNotificationPremissionCB?.Invoke(status);

    /// <summary>The host's statuses: 0 not yet asked, 1 refused, 2 to 4 allowed, -1 an error.</summary>
    public void OpenNotificationPermissionIOS(Action<bool> answered) => AskStatus(status =>
    {
        if (status == "0")
        {
            NativeUtilsWrapper.RequestNotificationPermission();
            Delay(SecondsForTheHost, () => AskStatus(second => answered(IsAllowed(second))));
        }
        else if (status == "1")
        {
            NativeUtilsWrapper.OpenAppSettings();
            Delay(SecondsForTheHost, () => answered(NativeUtilsWrapper.CheckNotificationPremission()));
        }
        else
            answered(IsAllowed(status));
    });

    static bool IsAllowed(string status) => status is "2" or "3" or "4";

    void AskStatus(Action<string> take)
    {
        CheckNotificationPremissionCB = take;
        Host.Call(IHost.PermissionTool, "CheckNotificationPremissionIOS");
    }

    IEnumerator<Wait?> StartKit(string alias, string[] tags)
    {
        Host.Call(Kit, "init", ServiceSettings.Inst.Key("pushApp"));
        yield return Wait.Seconds(SecondsForTheHost);
        if (alias.Length > 0)
            Host.Call(Kit, "setAlias", callbackId++, alias);
        if (tags.Length > 0)
            Host.Call(Kit, "setTags", [callbackId++, .. tags]);
        yield return Wait.Seconds(SecondsToRegister);
        if (registrationId.Length == 0)
            registrationId = Host.Call(Kit, "getRegistrationId") as string ?? "";
        JPushController.Inst.JPushRegistrationReportRequest(registrationId, alias);
    }
}
