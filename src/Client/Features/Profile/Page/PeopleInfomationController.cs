using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.ChessBook;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Profile;

/// <summary>One profile page's user and what can be done there. Pages stack, so each has a controller of its own.</summary>
public sealed class PeopleInfomationController(ProfileRequest request) : Component
{
    const int PlatformFriend = 100;

    bool isChangingFollow;

    /// <summary>The record has been reloaded, or other statistics were chosen.</summary>
    public event Action? Changed;

    public User user { get; private set; } = Noted(request.User);

    /// <summary>The fly-cutter statistics are shown.</summary>
    public bool bIsFlyCut { get; private set; } = request.bIsFlyCut;

    public bool bIs7FanQI => request.bIs7FanQI;

    public bool IsUserSelf => user.uid == UserInfoData.Inst.Self.uid;

    public bool IsFollowed => Follows.Inst[user.uid];

    public static bool IsInGame => SceneMgr.Inst.CurSceneName == SceneType.GamingScene;

    public static void OpenInformationViewByData(ProfileRequest request) =>
        AppUIManager.Inst.OpenFGUIByWindow(new PeopleInformationIosModeView(request));

    public static void OpenSettings()
    {
        if (AppData.Inst.CurrentUIStyle == AppUIStyleType.IosPreview)
        {
            GlobalView.Inst.StartHttpReport(UActionType11.SETING_CLICK);
            AppUIManager.Inst.ClearAddPanel();
            AppUIManager.Inst.CreatSceneUI(SceneType.IosSettingScene);
        }
        else
            Entrances.Open.Settings();
    }

    public void SetbIsFlyCut(bool isFlyCut)
    {
        bIsFlyCut = isFlyCut;
        Changed?.Invoke();
    }

    /// <summary>Reloads the record. Without an answer the page keeps what it shows.</summary>
    public async void UpdateUI()
    {
        if ((await UserInfoData.Inst.GetUserInfo($"{user.uid}", UserInfoData.dstEnum.uid).For(this)).User is not { } fresh || fresh.uid != user.uid)
            return;
        user = Noted(fresh);
        Changed?.Invoke();
    }

    /// <summary>The pages below this one hear of it even when this one has been left meanwhile.</summary>
    public async void SetFollowing(bool follows)
    {
        if (isChangingFollow)
            return;
        isChangingFollow = true;
        var lobby = NetCommandsFactory.Inst.RelationChainCommands;
        var code = follows ? (await lobby.AddFriendRequest(UserSession.Current, user.uid)).Code : (await lobby.DelFriendRequest(UserSession.Current, user.uid)).Code;
        isChangingFollow = false;
        if (code != 0)
            return;
        Follows.Inst.Change(user.uid, follows);
        Tips.Show(follows ? StrUtil.GetStr("已关注") : StrUtil.GetStr("已取消关注"));
    }

    public void OpenPrivateChat() => QivChatHelp.OpenPrivateChat(user.uid, user.nickName, user.avatar_url);

    /// <summary>False during a game.</summary>
    public bool OpenRecords()
    {
        if (IsInGame)
        {
            NewAlert.ShowAlert(StrUtil.GetStr("对局中不可查看棋谱"), AlertType.Ok, title: StrUtil.GetStr("提示"));
            return false;
        }
        NewChessBookListView.ShowNewChessBookListView(user);
        return true;
    }

    public void OpenStyle() => ChessStyleController.Inst.RequestFetchQiFeng(user.uid, user.nickName);

    public void EnterRoom() =>
        Entrances.Open.LiveRoom(new() { server_type = user.svr_type, server_id = user.svr_id, room_id = user.room_id, create_time = user.create_time });

    public void OpenRanking(RankingPage page) =>
        UNIWebView.OpenUrl(string.Format(GameUrlConfigManager.Inst.SupportUrl, user.uid, (int)page), fullScreen: true);

    /// <summary>A follow changes the counts on every open page, not only on that of the followed user.</summary>
    protected override void OnCreated() => Follows.Inst.WhenChanged(this, () =>
    {
        Changed?.Invoke();
        UpdateUI();
    });

    static User Noted(User user)
    {
        Follows.Inst.Learn(user.uid, user.friendtype is not (0 or PlatformFriend));
        return user;
    }
}
