using Mochuan.Client.App;
using Mochuan.Client.Features.Home;
using Mochuan.Client.Features.Home.Popups;
using Mochuan.Client.Features.Home.Settings;
using Mochuan.Client.Login;
using Mochuan.Client.Ui;
using Mochuan.Client.Web;
using proto.popup;

namespace Mochuan.Gallery;

/// <summary>The home page and the windows that open over it.</summary>
static class HomeSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["popup"] = () => AppUIManager.Inst.OpenFGUIByWindow(new PopupView(new()
        {
            title = Say.Of("练习服务", "Practice service"),
            popup_type = (int)E_POPUP_TYPE.EPT_TXT,
            text = new()
            {
                popup_content = Say.Of(
                    "练习服务随客户端一起启动，最后一个客户端关闭一分钟后自动退出。它只在本机运行，不连接任何外部服务器。",
                    "The practice service starts with the client and ends a minute after the last one closes. It runs on this machine only."),
                button_content = Say.Of("知道了", "Got it"),
                jump_type = 0,
            },
        })),
        ["prompt"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(
            new() { button_stlye = 1, count_down = 5, countdown_confirm_button_text = Say.Of("我已阅读（{0}）", "I have read it ({0})"), picture_url = "ui://CommonRes/avatar_3" },
            default)),
        ["update"] = () =>
        {
            var content = Convert.ToBase64String("棋谱打开更快。\n修正了读秒的声音。"u8);
            VersionControlMgr.Inst.OnResponeVersionControlInfo(
                new(CGIMaker.ReadJson($$"""{ "update_type": 1, "target_version": "9.0", "update_content": "{{content}}" }""")));
            ((FVersionPromptView)SceneMgr.Inst.CurrentScene!).ShowProgress(12 << 20, 40 << 20);
        },
        ["settings"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView()),
        ["settings-about"] = () => AppUIManager.Inst.OpenFGUIByWindow(new AboutFguiView()),
        ["settings-password"] = ChangePassView.ShowChangePassView,
        ["home-empty"] = () => AppUIManager.Inst.CreatSceneUI(SceneType.MainScene),
        ["home-leaderboard"] = ShowLeaderBoard,
    };

    static void ShowLeaderBoard()
    {
        string[] names = ["青山", "落子无悔的听松客", "寒山", "Linden", "白云"];
        var board = Template.Load("ui://MainPage/LeaderBoard");
        new LeaderBoardSceneView(board).Show(
            [.. names.Index().Select(entry => new LeaderBoardItemInfo(0, entry.Item, 26 - entry.Index, "ui://CommonRes/avatar_3", entry.Index, 98_765_432 >> (3 * entry.Index)))]);
        AppUIManager.Inst.Stage.Show(board, WindowLevel.Scene);
    }
}
