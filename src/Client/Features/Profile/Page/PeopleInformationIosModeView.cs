using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Shop;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Profile;

/// <summary>The page of any user, the signed-in one included.</summary>
public sealed partial class PeopleInformationIosModeView(ProfileRequest request) : FGUIWindowBaseView
{
    const int NoCoinsShown = 2;

    static readonly Dictionary<VipType, (string Title, string Privilege, string Button, string Picture)> Memberships = new()
    {
        [VipType.NoneVip] = ("未开通会员", "开通钻石消费低至8折，AI陪练不限", "开通会员", "member-none"),
        [VipType.GoldCardVip] = ("黄金会员", "钻石消费享9折", "升级会员", "member-gold"),
        [VipType.PlatinumCardVip] = ("白金会员", "钻石消费享8折", "会员中心", "member-platinum"),
        [VipType.BrassVip] = ("跃棋会员", "专注跃棋训练", "升级会员", "member-study"),
    };

    PeopleInfomationController controller = null!;

    protected override string TemplateAddress => "ui://PeopleInformationIosMode/PeopleInformationIosMode";

    User user => controller.user;

    string? FlyGrade => user.userFlyCutterInfo is { grade: > 0, grade_desc: { } title } ? StrUtil.GetStr(title) : null;

    protected override void Bind(Template root)
    {
        controller = Object.Add(new PeopleInfomationController(request));
        controller.Changed += UpdateUIInfo;
        var tabs = new Choice(root.Child<UniformGrid>("SelectType"), page => controller.SetbIsFlyCut(page != 0));
        tabs.Page = controller.bIsFlyCut ? 1 : 0;
        root.OnClick("back", Back);
        root.OnClick("RuleButton", ShowGradeRules);
        root.OnClick("feidaograde", ShowFlyCutterGrades);
        root.OnClick("chessStyleMedal", controller.OpenStyle);
        root.OnClick("shengyuan", () => controller.OpenRanking(RankingPage.Support));
        root.OnClick("sureBtn", () => UserInfoData.Inst.ShowUserInfoPanel(user.sureuid, UserInfoData.dstEnum.uid));
        if (controller.IsUserSelf)
            BindOwnPage(root);
        else
            BindOthersPage(root);
        UpdateUIInfo();
    }

    protected override void OnStarted()
    {
        (AppData.Inst.bIsQiFanQi, AppData.Inst.bIsSanFanQi) = (false, false);
        GameSvrMgrCommand.ReqCheckFieldPermission(FlyCutterFieldIds.BestOfSeven);
        GameSvrMgrCommand.ReqCheckFieldPermission(FlyCutterFieldIds.BestOfThree);
        GlobalView.Inst.StartHttpReport(UActionType11.Enter_PersonInfo);
        if (!controller.IsUserSelf)
            return;
        // The hint keeps to the column in the middle, from which a wide page reaches to the left.
        QianyiTips.Show(88 + (Stage.Units.Width - Layer.PageWidth) / 2, 216, QianyiTips.ShowScene.UserInfo);
        VipEndTips.TryShowVipEndTips(this, hasEnded: false);
        AskForCoach();
    }

    protected override void OnDestroyed() => GlobalView.Inst.StartHttpReport(UActionType11.Leave_PersonInfo);

    void BindOwnPage(Template root)
    {
        root.OnClick("setBtn", PeopleInfomationController.OpenSettings);
        root.OnClick("avatarBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new ChangeHeadAvatarSelect(controller.UpdateUI)));
        root.OnClick("signtureBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new ChangeSignaturePanel(controller)));
        root.OnClick("momeyList", ShopHead.OnClickQivCoinRecord);
        root.OnClick("followList", () => AppUIManager.Inst.OpenFGUIByWindow(new FollowPage(user.uid)));
        root.OnClick("vipUpgradeBtn", () => ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.Avatar));
        root.OnClick("vipTexts", () => ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.Avatar));
        root.OnClick("lookChessBtn", OpenRecords);
        root.OnClick("aiCoachBtn", Entrances.Open.CoachMembership);
        AiCoachController.WhenBought(this, AskForCoach);
        UserInfoData.Inst.WhenChanged(this, UpdateUIInfo);
    }

    void BindOthersPage(Template root)
    {
        root.OnClick("reportSelectBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new ReportPanel(controller)));
        root.OnClick("followBtn", () => controller.SetFollowing(true));
        root.OnClick("followedBtn", () =>
        {
            if (request.bIsPrivateChat)
                Close();
            controller.OpenPrivateChat();
        });
        root.OnClick("lookOtherChessBtn", OpenRecords);
        root.OnClick("inviteBtn", () => Entrances.Open.Invite(new(user.uid, user.nickName, user.country)));
        // A player must not be led out of a running game.
        root.Child<Button>("inviteBtn").IsEnabled = !PeopleInfomationController.IsInGame;
        foreach (var state in new[] { "play", "watch" })
        {
            root.Child<Button>(state).IsEnabled = !PeopleInfomationController.IsInGame;
            root.OnClick(state, () =>
            {
                controller.EnterRoom();
                Close();
            });
        }
    }

    void OpenRecords()
    {
        if (!controller.OpenRecords())
            Close();
    }

    async void AskForCoach()
    {
        if (await Shop.ShopCommand.M_GetAiCoachGoodsCfgRequest(this) is { Reply: { } shelf })
        {
            var (title, subtitle) = new CoachMembership(shelf, UtilityTools.GetUtcTimeStamp()).GetProfileEntryTexts();
            Root.Say("aiCoachTitle", title);
            Root.Say("aiCoachState", subtitle);
        }
    }

    void UpdateUIInfo()
    {
        Root.Pages("IsOtherPeople").Page = controller.IsUserSelf ? 0 : 1;
        Root.Pages("OtherReal").Page = ProfileBadges.IsOtherReal(user) ? 1 : 0;
        Root.Pages("state").Page = controller.IsUserSelf ? 0 : user.state;
        Root.Pages("followed").Page = controller.IsFollowed ? 1 : 0;
        Root.Pages("previewNew").Page = AppData.Inst.ThisVersionInReview || AppData.Inst.ThisVersionIOSInReview ? 1 : 0;
        ShowIdentity();
        ShowCounts();
        ShowMembership();
        ShowResults();
        ShowRankings();
    }

    void ShowIdentity()
    {
        var avatar = Root.Child<Picture>("icon");
        avatar.Address = LoginCommonHelp.GetAvatarUrl(user);
        avatar.Classes.Set("member", ProfileBadges.Membership(user) != VipType.NoneVip);
        Root.Say("playerName", user.nickName);
        Root.Say("dan", user.GRADE_UI_DISPLAY);
        Root.Say("id", $"ID {user.uid}");
        Root.Child<Picture>("styleMedal").Address = user.medalUrl;
        Root.Child<Button>("chessStyleMedal").IsVisible = user.medalUrl.Length > 0;
        Root.Child<Picture>("country").Address = GlobalResManager.GetFguiCountryIconID(user.country);
        Root.Child<Icon>("male").IsVisible = user.gender == 0;
        Root.Child<Icon>("famale").IsVisible = user.gender == 1;
        Root.Child<Button>("sureBtn").IsVisible = user.surename.Length > 0;
        Root.Say("surename", $"{user.surename} {UIHelper.GetGradeString(user.suregrade)}");
        Root.Say("signature", user.signature.Length == 0 && controller.IsUserSelf ? StrUtil.GetStr("点击添加个性签名，展现个性自我") : user.signature);
        Root.Child<Button>("signtureBtn").IsVisible = controller.IsUserSelf || user.signature.Length > 0;

        Root.Child<Button>("shengyuan").IsVisible = ProfileBadges.ShowsSupport(user);
        var badges = Root.Child<StackPanel>("badges").Children;
        badges.Clear();
        foreach (var address in ProfileBadges.Of(user))
        {
            var badge = new Picture { Address = address, Height = 32, Stretch = Stretch.Uniform };
            if (address == UserInfoHelp.GetVipIcon(ProfileBadges.Membership(user)))
                badge.OnPress(() => ShopHelp.OpenVip(VipTier.Platinum.Tab, VipOpenFrom.Avatar));
            badges.Add(badge);
        }
    }

    void ShowCounts()
    {
        Root.Say("mobi", user.mark == NoCoinsShown ? "0" : StringHelper.FormatMoneyWithSuffix(user.qivMoney));
        Root.Child<Picture>("mobititle").Address = TitlePlate.MoneyLevelAddress(user.money_level);
        Root.Say("myDiamond", StringHelper.FormatMoneyWithComma(UserInfoData.Inst.Self.diamond));
        Root.Say("focus", $"{user.follow_count}");
        Root.Say("myFollow", $"{user.fansnum}");
        Root.Say("cardFlyGrade", FlyGrade ?? Nothing);
        Root.Say("flyGrade", FlyGrade ?? "");
        Root.Child<Button>("feidaograde").IsVisible = FlyGrade is not null && controller.IsUserSelf && !user.IsAccupation;
    }

    void ShowMembership()
    {
        var type = ProfileBadges.Membership(user);
        var (title, privilege, button, picture) = Memberships[type];
        var end = type == VipType.BrassVip ? user.brass_member_end_date : user.member_end_date;
        Root.Say("vipTitle", StrUtil.GetStr(title));
        Root.Say("vipPrivilege", StrUtil.GetStr(privilege) + (type == VipType.NoneVip ? "" : $"  |  {UtilityTools.ChangeTimeStampToYMD(end)}"));
        Root.Child<Button>("vipUpgradeBtn").Content = StrUtil.GetStr(button);
        Root.Child<Picture>("VipIcon").Address = "ui://CommonRes/" + picture;
    }
}
