using System.Globalization;

namespace Mochuan.Client.App;

public sealed partial class UserInfoData
{
    bool isOpeningProfile;

    /// <summary>Asks for a user and opens that user's page. A second tap while the answer is on its way opens no second page.</summary>
    public async void ShowUserInfoPanel(string serchKey, dstEnum kind, bool bIsPrivateChat = false, bool bIsFlyCut = false, bool bIs7FanQI = false)
    {
        if (isOpeningProfile)
            return;
        isOpeningProfile = true;
        var found = await GetUserInfo(serchKey, kind).For(this);
        isOpeningProfile = false;
        if (!AppUIManager.Inst.IsWaitedFor)
            return;
        if (found.User is { } user)
            Entrances.Open.Profile(new ProfileRequest(user, bIsPrivateChat, bIsFlyCut, bIs7FanQI));
        else if (!found.IsAnswered)
            Tips.Show(StrUtil.GetStr("网络连接超时，请重试"));
        else if (kind == dstEnum.name)
            NewAlert.ShowAlert(StrUtil.GetStr("无此用户信息！"), AlertType.Ok);
    }

    public void ShowUserInfoPanel(long uid, bool bIsPrivateChat = false, bool bIsFlyCut = false, bool bIs7FanQI = false) =>
        ShowUserInfoPanel(uid.ToString(CultureInfo.InvariantCulture), dstEnum.uid, bIsPrivateChat, bIsFlyCut, bIs7FanQI);
}
