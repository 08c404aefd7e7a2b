/*
 * Binds the template's controls to XmlSetting and opens the pages and windows behind its buttons.
 * Clicks bound through the local OnClick are reported to the statistics before they act, and
 * OnStarted and OnDestroyed report entering and leaving. The back button shares OnEscapeKeyBack,
 * so both ways back report the same and lead to the main scene.
 */
using Mochuan.Client.Features.Profile;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>The few settings of the reduced interface style, as a screen of their own.</summary>
public sealed class IosSettingView : EventViewSceneBase
{
    public override string SceneName => SceneType.IosSettingScene;

    public override void OnEscapeKeyBack()
    {
        Report(UActionType11.Setting_Back);
        AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
    }

    protected override void Bind(Template root)
    {
        var (setXml, urls) = (XmlSetting.Inst, GameUrlConfigManager.Inst);
        var coordinates = root.Child<CheckBox>("zuobiao");
        coordinates.IsChecked = setXml.m_AxisPlayerState;
        root.Say("n24", StrUtil.GetStr("版本{0}", UtilityTools.CurVersion));
        MoveNumberChoice.Bind(root.Child<UniformGrid>("n41"), () => Report(UActionType11.Setting_Handle_Num_Click));
        // One box writes the setting for playing and for watching; when the screen opens it shows
        // the value for playing.
        OnClick("zuobiao", UActionType11.Setting_Zuobiao_Click, () => setXml.m_AxisPlayerState = setXml.m_AxisWatchState = coordinates.IsChecked == true);
        OnClick("n15", UActionType11.Setting_UserPolicy, () => UNIWebView.OpenUrl(urls.AgreementUrl));
        OnClick("n20", UActionType11.Setting_PrivacyPolicy, () => UNIWebView.OpenUrl(urls.IntimateUrl));
        OnClick("feedbackBtn", UActionType11.Setting_Go_Feedback, () => AppUIManager.Inst.OpenFGUIByWindow(new HelpAndFeedbackView()));
        OnClick("n23", UActionType11.Setting_Logout, QLoginController.Inst.LogOut);
        // This button and the next are bound directly on the root, so their clicks are not
        // reported here.
        root.OnClick("ShareAboutButton", () => UNIWebView.OpenUrl(urls.ShareAboutUrl));
        root.OnClick("AccountOut", LogOutView.Begin);
        root.OnClick("backBtn", OnEscapeKeyBack);

        // Reports before running, so that the click is counted even when the action leaves the
        // screen.
        void OnClick(string name, UActionType11 action, Action run) => root.OnClick(name, () =>
        {
            Report(action);
            run();
        });
    }

    protected override void OnStarted() => Report(UActionType11.Enter_Setting);

    protected override void OnDestroyed() => Report(UActionType11.Leave_Setting);

    static void Report(UActionType11 action) => GlobalView.Inst.StartHttpReport(action);
}
