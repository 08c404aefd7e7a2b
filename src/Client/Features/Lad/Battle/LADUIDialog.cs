namespace Mochuan.Client.Features.Lad;

/// <summary>The dialogs of battles and of the question bank. The texts come translated.</summary>
static class LADUIDialog
{
    public static void Show(string text, Action? then = null) => Open(text, WindowManger.DialogType.OK, then ?? (() => { }));

    public static void Ask(string question, Action goOn) => Open(question, WindowManger.DialogType.OKCancel, goOn);

    static void Open(string text, WindowManger.DialogType type, Action agreed) =>
        AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.WindowInfo(text, type, agreed, agreeBtnText: StrUtil.GetStr("确定")));
}
