/*
 * Fetches the push settings some seconds after it is asked to, starts the plugin with their alias
 * and tags if they call for it, and reports the resulting registration id. The stored id also
 * marks registration as done. Separately, it reports whether notifications are enabled and which
 * one was clicked, and PushBusinessProcess takes a notification's data into a live room through
 * JumpToLive.
 */
namespace Mochuan.Client.Features.Tasks;

/// <summary>Registers the user for notifications, and follows one that was opened.</summary>
public sealed class JPushController : SessionSingleton<JPushController>
{
    const string EnterLiveRoom = "1";
    const int SecondsToEnter = 3;
    const double SecondsUntilSettings = 5, SecondsBetweenTries = 0.5;

    /// <summary>
    /// An empty registration_id means that no registration has been reported yet; JPushPluginRegest
    /// relies on this.
    /// </summary>
    string alias = "", registration_id = "";
    string[] tags = [];

    static GameUrlConfigManager Urls => GameUrlConfigManager.Inst;

    /// <summary>
    /// Built anew at each use, so a report carries the user id and token of that moment, and
    /// callers may add fields to their copy.
    /// </summary>
    static Dictionary<string, object?> Login => new()
    {
        ["uid"] = UserInfoData.Inst.Self.uid,
        ["token"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
    };

    static Dictionary<string, object?> Client => new(Login)
    {
        ["client_type"] = User.clientType,
        ["client_version"] = UtilityTools.CurVersion,
        ["channel_id"] = $"{UtilityTools.CurChannelId}",
    };

    public void FetchJPushRegistrationCfgRequest() => Delay(SecondsUntilSettings, async () =>
    {
        if ((await HttpRequest.Ask(this, HttpRequest.RequestType.PostJson, Urls.FetchJPushRegistrationCfgUrl, Login).Quietly()).Reply is not { } reply)
            return;
        var settings = JsonFields.ReadJson(reply);
        alias = settings.GetJsonString("alias");
        // Null entries are dropped and the others turned into text, so a number 5 becomes the tag
        // "5".
        tags = [.. settings.GetJsonList("tags").Where(tag => tag.ValueKind != JsonValueKind.Null).Select(tag => tag.ToString())];
        if (settings.GetJsonInt("is_registration") != 0)
            JPushPluginRegest();
    });

    public void JPushPluginRegest()
    {
        if (registration_id.Length == 0)
            JPushPlugin.Inst.Init(alias, tags);
    }

    /// <summary>
    /// The id is stored before the report goes out, so a failed report does not make the plugin
    /// start again. The alias parameter hides the field, which stays as the settings gave it.
    /// </summary>
    public void JPushRegistrationReportRequest(string registrationId, string alias)
    {
        registration_id = registrationId;
        Report(Urls.JPushRegistrationReportUrl, new(Login) { ["platform"] = "android", ["registration_id"] = registrationId, ["alias"] = alias });
    }

    public void ClientPushEnableReport()
    {
        if (NativeUtilsWrapper.CheckNotificationPremission())
            Report(Urls.ClientPushEnableReportUrl, Client);
    }

    public void ClientPushClickReport(string push_uuid, string jpush_msg_id) =>
        Report(Urls.ClientPushClickReportUrl, new(Client) { ["push_uuid"] = push_uuid, ["jpush_msg_id"] = jpush_msg_id });

    public void PushBusinessProcess(JsonElement extras)
    {
        // A notification can be opened before sign-in is complete, so both a user id and a scene
        // past login are required; a user who is playing is not pulled away.
        var isSignedIn = UserInfoData.Inst.Self.uid != 0 && SceneMgr.Inst.CurSceneName is not (SceneType.LoginScene or SceneType.VersionScene);
        if (extras.GetJsonString("messageid") != EnterLiveRoom || !isSignedIn || SceneMgr.Inst.IsPlaying)
            return;
        var room = JsonFields.ReadJson(extras.GetJsonString("data"));
        // All four numbers are needed to name a room; if one cannot be read, the jump is given up.
        if (Number("servertype") is not { } type || Number("serverid") is not { } server || Number("roomid") is not { } id || Number("createtime") is not { } time)
        {
            Log.Error("A notification names no live room");
            return;
        }
        JumpToLive(new() { server_type = type, server_id = server, room_id = id, create_time = time });

        int? Number(string name) => Numbers.Read<int>(room.GetJsonString(name));
    }

    /// <summary>The line may just be coming back. Once it is there the room is asked for only once: a second request would cancel the first.</summary>
    static void JumpToLive(RoomKey key)
    {
        if (RoomManage.getLiveRoom.IsAt(key))
            return;
        var wait = WaitView.Show(new(SecondsToEnter, StrUtil.GetStr("处理中"), StrUtil.GetStr("处理超时或房间已关闭")));
        var isAsked = false;
        // Tries come every 0.5 s within the 3 s wait. If the line returns after 1 s, that try
        // sends the request, and later ones only look whether the room has been reached and close
        // the wait.
        wait.Repeat(0, SecondsBetweenTries, () =>
        {
            if (RoomManage.getLiveRoom.IsAt(key))
                wait.Close();
            else if (!isAsked && ChannelMgr.Inst.Status == ChannelStatus.Connected)
            {
                // Set before the call, so that no later try can ask again.
                isAsked = true;
                Entrances.Open.LiveRoom(key);
            }
        });
    }

    async void Report(string address, Dictionary<string, object?> fields)
    {
        // Reports are not repeated: a silent server leaves only a log entry, and the caller learns
        // nothing of it.
        if ((await HttpRequest.Ask(this, HttpRequest.RequestType.PostJson, address, fields).Quietly()).IsSilent)
            Log.Error($"No answer from {address}");
    }
}
