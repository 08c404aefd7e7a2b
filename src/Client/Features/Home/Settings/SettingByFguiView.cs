/*
 * Shows the settings on tabs. Switches and choices are written to XmlSetting at the click, but
 * three privacy switches are kept by the service: AskForPrivacy fetches them, ShowPrivacy sets
 * them, and a failed save fetches them again. While an answer is awaited or missing, the
 * IAnswerPlace members show that state. Bind wires it all once, and a new language opens a new
 * window of this type.
 */
using Mochuan.Client.Features.Profile;
using Mochuan.Client.Features.Skins;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>What the user has set. Each change is kept and works at once.</summary>
public sealed class SettingByFguiView(int firstTab = 0) : FGUIWindowBaseView, IAnswerPlace
{
    public const int GameTab = 1;

    /// <summary>Whose messages live rooms show.</summary>
    static readonly (string Button, int State, int? Grade)[] LiveShields =
    [
        ("ShowAllBtn", 0, null), ("NotShowBtn", XmlSetting.ShieldAll, null),
        ("Show4duanBtn", XmlSetting.ShieldByGrade, 21), ("Show9duanBtn", XmlSetting.ShieldByGrade, 26),
    ];

    readonly XmlSetting setXml = XmlSetting.Inst;
    /// <summary>
    /// Empty until BindPrivacy fills it with the notices of the two tabs.
    /// </summary>
    List<ListNotice> notices = [];

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Setting/SettingScene";

    protected override void Bind(Template root)
    {
        new Choice(root.Child<UniformGrid>("tabs"), page =>
        {
            root.Pages("tab").Page = page;
            root.Child<ScrollViewer>("scroll").ScrollToHome();
        }).Page = firstTab;
        // The row of tabs and the template's pages are separate, so the first tab is set on both.
        root.Pages("tab").Page = firstTab;
        BindSwitches();
        MoveNumberChoice.Bind(root.Child<UniformGrid>("showhandlenum"));
        BindBoardType(root.Child<UniformGrid>("chessboardtype_dropdown"));
        BindLiveShield();
        BindPrivacy();
        BindLanguages(root);

        UserInfoData.Inst.Watch(this, () => root.Say("account", UserInfoData.Inst.Self.nickName));
        root.OnClick("backbtn", Back);
        root.OnClick("gameSkin", () => SkinWindow.Show(ChessBoardSkinType.Game));
        root.OnClick("liveSkin", () => SkinWindow.Show(ChessBoardSkinType.Live));
        root.OnClick("goChangemima", ChangePassView.ShowChangePassView);
        root.Child<StackPanel>("systemSettings").IsVisible = NativeUtilsWrapper.IsPhone;
        root.OnClick("goSystemSetting", NativeUtilsWrapper.ShowAppPrivicySettingPanel);
        root.OnClick("AboutBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new AboutFguiView()));
        root.OnClick("FeedbackBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new HelpAndFeedbackView()));
        root.OnClick("yuanRobotBtn", YuanrobotQrCodeView.Show);
        root.OnClick("LogoutBtn", LogOutView.Begin);
        root.OnClick("SwitchAccountBtn", AskToLogOut);
        root.Child<RichText>("userAgreement").LinkTapped += LoginCommonHelp.OpenAgreement;
    }

    void BindSwitches()
    {
        BindSwitch("luozi19btn", setXml.m_PutStoneConfirmPlayer, on => setXml.m_PutStoneConfirmPlayer = on);
        BindSwitch("luozi13btn", setXml.m_PutStoneConfirmPlayer13, on => setXml.m_PutStoneConfirmPlayer13 = on);
        BindSwitch("luozi11btn", setXml.m_PutStoneConfirmPlayer11, on => setXml.m_PutStoneConfirmPlayer11 = on);
        BindSwitch("luozi9btn", setXml.m_PutStoneConfirmPlayer9, on => setXml.m_PutStoneConfirmPlayer9 = on);
        BindSwitch("putstoneconfirmbtn", setXml.m_PutStoneConfirmTry, on => setXml.m_PutStoneConfirmTry = on);
        BindSwitch("luozibtn", setXml.m_bSoundPlayer, on => setXml.m_bSoundPlayer = on);
        BindSwitch("dumiaobtn", setXml.m_bPieceCount, on => setXml.m_bPieceCount = on);
        BindSwitch("aiCoachbtn", setXml.m_CangwuAudio, on => setXml.m_CangwuAudio = on);
        BindSwitch("liveaudiobtn", setXml.m_bSoundWatch, on => setXml.m_bSoundWatch = on);
        BindSwitch("xitibtn", setXml.m_XitiState, on => setXml.m_XitiState = on);
        BindSwitch("animationaudiobtn", setXml.m_AnimationAudio, on => setXml.m_AnimationAudio = on);
        BindSwitch("redpacketbtn", setXml.RedPacketBroadcast, on => setXml.RedPacketBroadcast = on);
        BindSwitch("musicbtn", setXml.m_bMusic, on =>
        {
            // Stored before the call, because FollowMusicSetting is given no value and has to find
            // the new one in the settings.
            setXml.m_bMusic = on;
            ShareSounds.Inst.FollowMusicSetting();
        });
        // Playing and watching are set together; the box opens with the value for playing.
        BindSwitch("zuobiaobtn", setXml.m_AxisPlayerState, on => setXml.m_AxisPlayerState = setXml.m_AxisWatchState = on);
    }

    /// <summary>
    /// Sets the box, then has each click pass the new state to store. Setting IsChecked in code
    /// raises no Click, so ShowPrivacy can move a switch without sending it back to the service.
    /// </summary>
    void BindSwitch(string name, bool isOn, Action<bool> store)
    {
        var button = Root.Child<CheckBox>(name);
        button.IsChecked = isOn;
        button.Click += (_, _) => store(button.IsChecked == true);
    }

    void BindLiveShield()
    {
        foreach (var (name, state, grade) in LiveShields)
        {
            // A null grade matches whatever grade is stored. With ShieldByGrade and 26 stored,
            // Show9duanBtn is marked and Show4duanBtn is not.
            Root.Child<RadioButton>(name).IsChecked = state == setXml.m_LiveShieldState && (grade is null || grade == setXml.m_LiveShieldGrade);
            // A choice without a grade writes the stored grade back, so the grade survives a
            // change to ShowAllBtn or NotShowBtn.
            Root.OnClick(name, () => (setXml.m_LiveShieldState, setXml.m_LiveShieldGrade) = (state, grade ?? setXml.m_LiveShieldGrade));
        }
    }

    /// <summary>The service stores these: until it has told them, nobody knows how they stand.</summary>
    void BindPrivacy()
    {
        notices = [Root.Child<ListNotice>("notice"), Root.Child<ListNotice>("animationNotice")];
        notices.ForEach(notice => notice.Retry += AskForPrivacy);
        // These switches say what is shown and the service stores what is hidden, so each value is
        // turned round: on sends hide_ranking false. The false passed as isOn is not the user's
        // setting; ShowPrivacy sets that once the service has answered.
        BindSwitch("showRankbtn", false, async on => OnPrivacySaved(await UserInfoPanelSvrCommand.SetPrivacyConfigRequest(this, hide_ranking: !on)));
        BindSwitch("playAnimationbtn", false, async on => OnPrivacySaved(await UserInfoPanelSvrCommand.SetAnimationRequest(this, hide_animation: !on)));
        BindSwitch("ChessStyleTestbtn", false, async on => OnPrivacySaved(await UserInfoPanelSvrCommand.SetChessStyleRequest(this, hide: !on)));
        AskForPrivacy();
    }

    /// <summary>
    /// Without an answer the method stops before ShowPrivacy, so the switches stay as ShowAsking
    /// left them, disabled. It also serves as the retry of both notices and as the way back after a
    /// failed save.
    /// </summary>
    async void AskForPrivacy()
    {
        if (await UserInfoPanelSvrCommand.GetPrivacyConfigRequest(this, LeaderboardConsent.FromSettings).In(this) is not { } kept)
            return;
        ShowPrivacy(kept);
        LeaderboardConsent.AskIfDue(kept);
    }

    void IAnswerPlace.ShowAsking()
    {
        // ShowPrivacy clears both notices, so it has to come before ShowLoading, or the loading
        // sign would be wiped at once.
        ShowPrivacy(null);
        notices[0].ShowLoading();
    }

    /// <summary>The switches stand on two tabs.</summary>
    void IAnswerPlace.ShowNoAnswer() => notices.ForEach(notice => notice.ShowNoAnswer());

    /// <summary>A switch that is not known stands on neither side.</summary>
    void ShowPrivacy(GetPrivacyConfigResponse? kept)
    {
        notices.ForEach(notice => notice.Clear());
        Show("showRankbtn", kept?.hide_ranking);
        Show("playAnimationbtn", kept?.hide_enterroom_notice);
        Show("ChessStyleTestbtn", kept?.hide_qi_feng_info);

        void Show(string name, bool? isHidden)
        {
            // Without an answer the box is disabled and its state is null. With one it is enabled
            // and turned round: hidden true gives off, hidden false gives on.
            var button = Root.Child<CheckBox>(name);
            (button.IsEnabled, button.IsChecked) = (kept is not null, kept is null ? null : isHidden != true);
        }
    }

    void OnPrivacySaved(Answer<SetPrivacyConfigResponse> answer)
    {
        // The click has already moved the switch, so a failed save asks the service again and
        // shows what it holds.
        if (answer.Reply is null)
            AskForPrivacy();
    }

    void BindBoardType(UniformGrid row)
    {
        var choices = new Choice(row, place =>
        {
            // Place 1 stands for true and place 0 for false, here and where the page is set below.
            setXml.m_ChessBoardStyle = place == 1;
            QivGameSkinController.Inst.OfferUsualBoard(this);
        });
        choices.Page = setXml.m_ChessBoardStyle ? 1 : 0;
    }

    /// <summary>A new language rebuilds the screen, so it is offered only on the home page, where no state is lost.</summary>
    static void BindLanguages(Template root)
    {
        var isOffered = LanguageLoader.inst.isShowSelectLanguage == 1 && SceneMgr.Inst.CurSceneName == SceneType.MainScene;
        root.Pages("ShowLanguage").Page = isOffered ? 1 : 0;
        var choices = root.Child<UniformGrid>("showLanguage").Children;
        foreach (var language in SelectLanguageView.Languages)
        {
            var choice = new RadioButton
            {
                Classes = { "option" },
                Name = $"{language.Type}",
                Content = language.Name,
                IsChecked = language == Language.Current,
            };
            choice.Click += (_, _) =>
            {
                // A click on the language in use must not rebuild the screen.
                if (language == Language.Current)
                    return;
                // Has to be read before Choose, since the rebuild can take the profile window
                // away.
                var cameFromProfile = WindowManger.Inst.Find<PeopleInformationIosModeView>() is not null;
                SelectLanguageView.Choose(language.Type);
                // The profile is reopened before the settings, so that the settings come last.
                // They start again on tab 0.
                if (cameFromProfile)
                    Entrances.Open.Profile(new(UserInfoData.Inst.Self));
                AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView());
            };
            choices.Add(choice);
        }
    }

    static void AskToLogOut()
    {
        // During a game AppRoot asks about leaving it, otherwise a plain question is shown; both
        // are handed the same LogOut to run.
        if (SceneMgr.Inst.IsPlaying)
            AppRoot.AskToLeaveGame(LogOut);
        else
            NewAlert.Confirm(StrUtil.GetStr("是否退出当前账号?"), LogOut);

        static void LogOut()
        {
            QLoginController.Inst.LogOut();
            AppRoot.Inst.CheckVersion();
        }
    }
}
