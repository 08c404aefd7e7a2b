using Mochuan.Client.App;
using Mochuan.Client.Login;

namespace Mochuan.Gallery;

/// <summary>The login screen and the windows that open over it.</summary>
static class LoginSamples
{
    static readonly string[] Names = ["听松", "半山灯火", "Montgomery Wintergreen"];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["login-older-start"] = () => AppUIManager.Inst.CreatSceneUI(SceneType.VersionControlScene),
        ["login"] = ShowLogin,
        ["login-language"] = () => Over(new SelectLanguageView()),
        ["login-country"] = () => Over(new SelectCountryAllView(_ => { })),
        ["login-register"] = () => Over(new RegisterFGUIView()),
        ["login-password"] = () => Over(new RetrievePasswordView("13800138000")),
        ["login-accounts"] = () => Over(new SelectUserAccountView(
            [.. Names.Select(name => new SelectUserAccountView.Entry(new() { AutoLoginNickName = name }, UIHelper.GetGradeString(20)))], _ => { })),
        ["login-names"] = () =>
        {
            Array.ForEach(Names, UserAccountHelp.SetAccount);
            Over(new SavedNamesView(Names[^1], _ => { }, _ => { }));
        },
    };

    static void ShowLogin() => AppUIManager.Inst.CreatSceneUI(SceneType.LoginScene);

    static void Over(FGUIWindowBaseView window)
    {
        ShowLogin();
        AppUIManager.Inst.OpenFGUIByWindow(window);
    }
}
