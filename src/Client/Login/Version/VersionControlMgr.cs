namespace Mochuan.Client.Login;

/// <summary>Asks the service whether this version may still be used. Nobody logs in before the answer.</summary>
public sealed partial class VersionControlMgr : SingletonBase<VersionControlMgr>
{
    const int MostTries = 4;
    const double SecondsBetweenTries = 0.2;

    /// <summary>A service that takes the connection and says nothing uses up the time of all tries at once.</summary>
    const double SecondsOfTrying = 10;

    /// <summary>The latest answer.</summary>
    public FetchVersionUpdateResponse VersionControlInfo { get; private set; } = new(default);

    /// <summary>No update is needed, or the user has put it off.</summary>
    public bool HasPassed { get; private set; }

    public void CheckVersionUpdate()
    {
        HasPassed = false;
        World.Current.Root.Run(Check());
    }

    /// <summary>Goes on with the present version.</summary>
    public void PutUpdateOff()
    {
        HasPassed = true;
        AppUIManager.Inst.CreatSceneUI(SceneType.LoginScene);
    }

    /// <summary>False when there is no update to offer.</summary>
    public bool ShowVersionUpdateDialog()
    {
        if (VersionControlInfo.update_type == UpdateType.None)
            return false;
        AppUIManager.Inst.CreatSceneUI(SceneType.VersionScene);
        return true;
    }

    static Task<string> AskService() => LoginCommonHelp.Ask("FetchVersionUpdate", new()
    {
        ["channel_id"] = $"{UtilityTools.CurChannelId}",
        ["version"] = UtilityTools.CurVersion,
        ["device_id"] = CommonTool.GetDeviceID(),
        ["uid"] = UserInfoData.Inst.Self.uid,
        ["client_type"] = CorvinCommon.PlatformInfo.ClientType,
        ["account_type"] = CorvinCommon.PlatformInfo.AccountType,
    });

    IEnumerator<Wait?> Check()
    {
        var last = World.Current.Time + SecondsOfTrying;
        for (var tries = 0; tries < MostTries && World.Current.Time < last; tries++)
        {
            var reply = AskService();
            yield return Wait.For(reply);
            if (reply.Result.Length > 0)
            {
                OnResponeVersionControlInfo(new FetchVersionUpdateResponse(JsonFields.ReadJson(reply.Result)));
                yield break;
            }
            yield return Wait.Seconds(SecondsBetweenTries);
        }
        NewAlert.ShowAlert(StrUtil.GetStr("请检查网络后重试哦"), AlertType.RELOGIN_OR_CONTINUE, answer =>
        {
            if (answer == BaseBox.EnumButtonClick.OK)
                CheckVersionUpdate();
            else
                AppRoot.Inst.Quit();
        }).Dismissed = CheckVersionUpdate;
    }

    public void OnResponeVersionControlInfo(FetchVersionUpdateResponse answer)
    {
        VersionControlInfo = answer;
        AppData.Inst.ThisVersionInReview = answer.in_review;
        AppData.Inst.CurrentUIStyle = answer.in_review ? AppUIStyleType.IosPreview : AppUIStyleType.Normal;
        if (!ShowVersionUpdateDialog())
            HasPassed = true;
    }
}
