namespace Mochuan.Client.App;

/// <summary>Opens the pages of users of whom only a number or a name is known.</summary>
public sealed class ProfileOpener : SessionSingleton<ProfileOpener>
{
    bool isOpeningProfile;

    /// <summary>Asks for a user and opens that user's page. A second tap while the answer is on its way opens no second page.</summary>
    public async void Open(string serchKey, UserInfoData.dstEnum kind, bool bIsPrivateChat, bool bIsFlyCut, bool bIs7FanQI)
    {
        if (isOpeningProfile)
            return;
        isOpeningProfile = true;
        var found = await UserInfoData.Inst.GetUserInfo(serchKey, kind).For(this);
        isOpeningProfile = false;
        if (!AppUIManager.Inst.IsWaitedFor)
            return;
        if (found.User is { } user)
            Entrances.Open.Profile(new ProfileRequest(user, bIsPrivateChat, bIsFlyCut, bIs7FanQI));
        else if (!found.IsAnswered)
            Tips.Show(StrUtil.GetStr("网络连接超时，请重试"));
        else
            NewAlert.ShowAlert(StrUtil.GetStr("无此用户信息！"), AlertType.Ok);
    }
}

public static class ProfileOpening
{
    public static void ShowUserInfoPanel(
        this UserInfoData _, string serchKey, UserInfoData.dstEnum kind, bool bIsPrivateChat = false, bool bIsFlyCut = false, bool bIs7FanQI = false) =>
        ProfileOpener.Inst.Open(serchKey, kind, bIsPrivateChat, bIsFlyCut, bIs7FanQI);

    public static void ShowUserInfoPanel(this UserInfoData data, long uid, bool bIsPrivateChat = false, bool bIsFlyCut = false, bool bIs7FanQI = false) =>
        data.ShowUserInfoPanel(uid.ToString(CultureInfo.InvariantCulture), UserInfoData.dstEnum.uid, bIsPrivateChat, bIsFlyCut, bIs7FanQI);
}
