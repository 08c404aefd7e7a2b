using Mochuan.Client.App;
using Mochuan.Client.Features.Home.Popups;
using Mochuan.Client.Features.Home.Settings;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Client.Util;
using proto.popup;

namespace Mochuan.Gallery;

/// <summary>Windows that only show something once they were given data; each name opens one with made-up data.</summary>
static class Samples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["alert"] = () => NewAlert.ShowAlert("认输结果将计入成绩，确定认输吗?"),
        ["alert-ok"] = () => NewAlert.ShowAlert("网络连接失败，请检查网络后重试", AlertType.Ok, title: "提示"),
        ["alert-countdown"] = () => NewAlert.ShowAlert("对方请求数子是否同意", AlertType.COUNTDOWN_AGREE, countdownTime: 15),
        ["alert-relogin"] = () => NewAlert.ShowAlert("重连失败，请检查网络连接", AlertType.RELOGIN_OR_CONTINUE_OR_CLOSE),
        ["ring"] = () => Ring.Show(5),
        ["wait"] = () => WaitView.Show("分析中", 15).SetQueue(3),
        ["help"] = () => HelpTips.Show(
            [["1、墨川围棋段位分为28个等级，其中18级(18k)最低，10段(10D最高)", "2、段位高于级位；级位数字越小，等级越高；段位数字越大，等级越高"], ["3、新用户最高可选3段"]], "墨川围棋段位"),
        ["accept"] = () => AppUIManager.Inst.OpenFGUIByWindow(new TipConfirmDialogView(
            StrUtil.GetStr("提示"), StrUtil.GetStr("开通请阅读<a href='{0}'>《墨川会员服务协议》</a>", "https://example.org"), StrUtil.GetStr("同意"), () => { })),
        ["popup"] = () => AppUIManager.Inst.OpenFGUIByWindow(new PopupView(new()
        {
            title = "练习服务",
            popup_type = (int)E_POPUP_TYPE.EPT_TXT,
            text = new() { popup_content = "练习服务随客户端一起启动，最后一个客户端关闭一分钟后自动退出。它只在本机运行，不连接任何外部服务器。", button_content = "知道了", jump_type = 0 },
        })),
        ["prompt"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(
            new() { button_stlye = 1, count_down = 5, countdown_confirm_button_text = "我已阅读（{0}）", picture_url = "ui://CommonRes/avatar_3" }, default)),
        ["settings"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView()),
        ["change-name"] = ChangeNameAlert.Show,
        ["change-grade"] = () => AppUIManager.Inst.OpenFGUIByWindow(new ChangeGradePanel(isFlyCutter: false, _ => { })),
        ["toasts"] = () =>
        {
            Tips.Show(StrUtil.GetStr("对方不同意和棋！"), countdownTime: 60);
            Tips.Show(StrUtil.GetStr("等待智能裁判判定"), TipsShowTypeEnum.Countdown_Normal, 9);
            Tips.Show(StrUtil.GetStr("为提供拍照分析盘面功能，向您申请相机权限"), countdownTime: 60, position: TipsPositionEnum.Top);
        },
        ["play-modes"] = ModeSamples.ShowModes,
        ["play-ai"] = ModeSamples.ShowAi,
        ["matching"] = ModeSamples.ShowMatching,
        ["game"] = GameSamples.Show,
        ["game-chat"] = GameSamples.ShowFullChat,
        ["game-phrases"] = GameSamples.ShowPhrases,
        ["game-emoji"] = GameSamples.ShowEmoji,
        ["game-more"] = GameSamples.ShowSecondMenu,
        ["game-judgement"] = GameSamples.ShowJudgement,
        ["game-try"] = GameSamples.ShowTry,
        ["game-offline"] = GameSamples.ShowOffline,
        ["game-captures"] = GameSamples.ShowCaptureGame,
        ["game-end"] = GameSamples.ShowEnd,
        ["game-won"] = GameSamples.ShowWin,
        ["game-lost"] = GameSamples.ShowLoss,
        ["game-grade"] = GameSamples.ShowNewGrade,
    };
}
