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
            new UIDialogTimerOnBtn(Say.Of("对方申请数子", "Your opponent asks to count"), eEventType.HideGamingTips, 12, 12)),
        ["older-dialog-ring"] = () => UIDialogTimer.WaitRing(eEventType.HideGamingTips, 30, 30),
    };
}
