using Mochuan.Client.App;
using Mochuan.Client.Features.Profile;
using Mochuan.Client.Login;
using Mochuan.Online.Web;
using static Mochuan.Gallery.Windows;

namespace Mochuan.Gallery;

/// <summary>Players' pages and what opens from them.</summary>
static class ProfileSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["profile"] = () => Show(Fill(UserInfoData.Inst.Self, 1382046, "听松")),
        ["profile-new"] = () =>
        {
            UserInfoData.Inst.Self.userName = "Guest10001";
            Show(UserInfoData.Inst.Self);
        },
        ["profile-other"] = () =>
        {
            ServiceSettings.Inst.IsChampionBlocked = false;
            Show(Fill(new User { state = 2, ye6 = 1, flyCutOccupation = 1, display_champion_rank = true }, 2207315, "半山灯火阑"));
        },
        ["profile-more"] = () => Open(new ReportPanel(new(new(new User { userName = "半山灯火" })))),
        ["profile-signature"] = () => Open(new ChangeSignaturePanel(new(new(new User { signature = "闲敲棋子，慢慢长棋" })))),
        ["profile-search"] = () => Open(new MainSearchView()),
        ["profile-follows"] = () => Open(new FollowPage(1)).Add([.. new[] { "半山灯火", "顾清和", "A very long name, indeed" }.Select(Follow)]),
        ["profile-avatar"] = () => Open(new ChangeHeadAvatarSelect(() => { })),
        ["profile-cropper"] = () => Open(new ChangeHeadAvatarPanel(() => { })),
        ["profile-help"] = () => OpenHelp(),
        ["profile-subscriptions"] = () => OpenHelp().ShowSubscriptions(JsonFields.ReadJson(
            """{"result": 0, "subscribe_info": [{"subscribe_type": 2, "period_type": 3, "status": 1, "member_type": 2}]}""")),
        ["profile-feedback"] = () => Open(new FeedbackFguiView()),
        ["profile-review"] = () => Open(new StationCommentView("")),
        ["profile-older-settings"] = () => AppUIManager.Inst.CreatSceneUI(SceneType.IosSettingScene),
        ["profile-binding"] = () => Open(new BindingPhoneView(isDuringLogin: true)),
        ["profile-deletion"] = () => Open(new LogOutView()),
        ["profile-grade-rules"] = () =>
        {
            Show(Fill(UserInfoData.Inst.Self, 1382046, "听松"));
            Press.Button("RuleButton");
        },
    };

    static HelpAndFeedbackView OpenHelp()
    {
        UserInfoData.Inst.Self.userName = "听松";
        return Open(new HelpAndFeedbackView());
    }

    static void Show(User user) => PeopleInfomationController.OpenInformationViewByData(new(user));

    static proto.friends.FollowUserInfo Follow(string name, int place) => new()
    {
        base_info = new() { uid = 7 + place, nickname = name, username = name, grade = 20 + place, avatar_url = $"ui://CommonRes/avatar_{place + 2}" },
        follow_status = place % 2,
    };

    static User Fill(User user, uint uid, string name)
    {
        (user.uid, user.userName, user.dan, user.country, user.signature) = (uid, name, 22, 86, "闲敲棋子，慢慢长棋");
        user.medalUrl = "ui://CommonRes/medal-sapphire";
        (user.qivMoney, user.money_level, user.follow_count, user.fansnum) = (28_000, 3, 36, 214);
        (user.member_type, user.member_end_date) = (1, 4_000_000_000);
        (user.totalwin, user.totallost, user.recent, user.nCondition) = (412, 368, "10110010110110100111", [9, 3, 7, 0]);
        user.userFlyCutterInfo = new() { grade = 3, grade_desc = "刀客" };
        user.rankDataList = [new("人气榜", 186), new("飞刀积分榜", 2417), new("声援榜", -1)];
        return user;
    }
}
