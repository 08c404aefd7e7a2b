using Avalonia.Controls;
using Avalonia.Controls.Primitives;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>What the user has set. Each change is kept and works at once.</summary>
public sealed class SettingByFguiView : FGUIWindowBaseView
{
    const int AllNumbers = 1, LastNumbers = 2;

    /// <summary>How moves are numbered, in the order of the choices; a count of 0 leaves it as it was.</summary>
    static readonly (int Mode, int Count)[] handNumbers = [(0, 0), (LastNumbers, 1), (LastNumbers, 5), (LastNumbers, 10), (AllNumbers, 0)];

    readonly XmlSetting setXml = XmlSetting.GetInstance();

    protected override string TemplateAddress => "ui://Setting/SettingScene";

    protected override void Bind(Template root)
    {
        BindSwitch(root, "luozi19btn", setXml.m_PutStoneConfirmPlayer, on => setXml.m_PutStoneConfirmPlayer = on);
        BindSwitch(root, "luozi13btn", setXml.m_PutStoneConfirmPlayer13, on => setXml.m_PutStoneConfirmPlayer13 = on);
        BindSwitch(root, "luozi9btn", setXml.m_PutStoneConfirmPlayer9, on => setXml.m_PutStoneConfirmPlayer9 = on);
        BindSwitch(root, "luozibtn", setXml.m_bSoundPlayer, on => setXml.m_bSoundPlayer = on);
        BindSwitch(root, "dumiaobtn", setXml.m_bPieceCount, on => setXml.m_bPieceCount = on);
        BindSwitch(root, "zuobiaobtn", setXml.m_AxisPlayerState, on =>
        {
            setXml.m_AxisPlayerState = setXml.m_AxisWatchState = on;
            Msgs.Inst.Fire(eEventType.GAME_SETTING_IS_CHANGED);
        });
        BindHandNumbers(root.Child<UniformGrid>("showhandlenum"));
        BindShowRank(root.Child<CheckBox>("showRankbtn"));
        BindLanguages(root);

        root.Child<TextBlock>("account").Text = UserInfoData.Inst.Self.nickName;
        root.OnClick("backbtn", Back);
        root.OnClick("goChangemima", () => AppUIManager.Inst.OpenFGUIByWindow(new ChangePassView()));
        root.OnClick("AboutBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new AboutFguiView()));
        root.OnClick("SwitchAccountBtn", AskToLogOut);
        root.Child<RichText>("userAgreement").LinkTapped += link => UNIWebView.OpenUrl(link switch
        {
            "AgreementButton" => GameUrlConfigManager.Inst.AgreementUrl,
            "PrivacyButton" => GameUrlConfigManager.Inst.IntimateUrl,
            _ => GameUrlConfigManager.Inst.ShareAboutUrl,
        });
    }

    static void BindSwitch(Template root, string name, bool isOn, Action<bool> store)
    {
        var button = root.Child<CheckBox>(name);
        button.IsChecked = isOn;
        button.IsCheckedChanged += (_, _) => store(button.IsChecked == true);
    }

    /// <summary>The service keeps this one: until it has told, there is nothing to change.</summary>
    void BindShowRank(CheckBox button)
    {
        button.IsEnabled = false;
        UserInfoPanelSvrCommand.Inst.GetPlayerPersonalRequest(reply =>
        {
            if (reply?.result != 0)
                return;
            button.IsChecked = reply.hide_ranking != true;
            button.IsEnabled = true;
        });
        button.Click += (_, _) => UserInfoPanelSvrCommand.Inst.SetPrivacyConfigRequest(hide_ranking: button.IsChecked != true, reply =>
        {
            if (reply?.result == 0)
                return;
            button.IsChecked = !button.IsChecked;
            Tips.Show(StrUtil.GetStr("系统忙，请稍后再试"));
        });
    }

    void BindHandNumbers(UniformGrid choices)
    {
        var known = Array.FindIndex(handNumbers, choice => choice.Mode == setXml.m_HandleNumberPlayer && (choice.Count == 0 || choice.Count == setXml.m_PlayerNumber));
        foreach (var (index, choice) in choices.Children.OfType<RadioButton>().Index())
        {
            choice.IsChecked = index == Math.Max(0, known);
            choice.Click += (_, _) => NumberMoves(handNumbers[index].Mode, handNumbers[index].Count);
        }
    }

    void NumberMoves(int mode, int count)
    {
        setXml.m_HandleNumberPlayer = setXml.m_HandleNumberWatch = mode;
        if (count > 0)
            setXml.m_PlayerNumber = setXml.m_WatchNumber = count;
        Msgs.Inst.Fire(eEventType.GAME_SETTING_IS_CHANGED);
    }

    /// <summary>The home page comes up anew in the chosen language. A screen where something is going on would lose it.</summary>
    static void BindLanguages(Template root)
    {
        var isOffered = LanguageLoader.inst.isShowSelectLanguage == 1 && SceneMgr.Inst.CurSceneName == SceneType.MainScene;
        root.Pages("ShowLanguage").Page = isOffered ? 1 : 0;
        var choices = root.Child<UniformGrid>("showLanguage").Children;
        foreach (var (type, name) in SelectLanguageView.Languages)
        {
            var choice = new RadioButton { Classes = { "option" }, Name = $"{type}", Content = name, IsChecked = type == LanguageLoader.GetDeviceLanguage() };
            choice.Click += (_, _) => SelectLanguageView.Choose(type);
            choices.Add(choice);
        }
    }

    static void AskToLogOut() => NewAlert.ShowAlert(StrUtil.GetStr("是否退出当前账号?"), callBack: answer =>
    {
        if (answer == BaseBox.EnumButtonClick.OK)
            QLoginController.Inst.LogOut();
    });
}
