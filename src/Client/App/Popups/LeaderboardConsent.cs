using user_info_panel_svr;

namespace Mochuan.Client.App;

/// <summary>Before the leaderboards show the user to others, the service may want his consent.</summary>
public static class LeaderboardConsent
{
    /// <summary>Who wants the privacy settings.</summary>
    public const int ForLeaderboards = 1, FromSettings = 2;

    /// <summary>Asks the user, if the leaderboards have to wait for it. Every answer but OK keeps him off them.</summary>
    public static void AskIfDue(GetPrivacyConfigResponse kept)
    {
        if (kept is { need_prompt_auth: true, client_trans.source: ForLeaderboards })
            NewAlert.ShowAlert(
                StrUtil.GetStr("墨川围棋申请展示排行榜信息。 （进入人气榜、支持榜等榜单时公示您的昵称、排名、积分、头衔等信息。）"),
                callBack: button => Answer(button == BaseBox.EnumButtonClick.OK))
                .Dismissed = () => Answer(false);
    }

    static void Answer(bool mayBeSeen) => UserInfoPanelSvrCommand.SetPrivacyConfigRequest(UserSession.Current, hide_ranking: !mayBeSeen);
}
