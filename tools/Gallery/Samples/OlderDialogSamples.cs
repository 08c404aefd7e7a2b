using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Gallery;

/// <summary>The windows that no screen of a desktop opens.</summary>
static class OlderDialogSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["older-dialog-agreement"] = () => AppUIManager.Inst.OpenFGUIByWindow(new StandShowView(_ => { })),
        ["older-dialog-timer"] = () => AppUIManager.Inst.OpenFGUIByWindow(
            new UIDialogTimerOnBtn(StrUtil.GetStr("对方请求数子是否同意"), eEventType.HideGamingTips, 12, 12)),
        ["older-dialog-ring"] = () => UIDialogTimer.WaitRing(eEventType.HideGamingTips, 30, 30),
    };
}
