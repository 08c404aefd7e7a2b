namespace Mochuan.Client.App;

/// <summary>Dialogs and tips that need no class of their own. They are shown as the usual alert and toast.</summary>
public sealed partial class WindowManger
{
    public enum DialogType
    {
        OKCancel,
        OK,
    }

    /// <summary>A question. Either button closes the dialog before its callback runs.</summary>
    public sealed record WindowInfo(
        string content, DialogType type, Action agreeEventCallback, Action? rejectEventCallback = null,
        string agreeBtnText = "", string rejectBtnText = "");

    /// <summary>A text that goes by itself after so many seconds; the callback runs then.</summary>
    public sealed record TipInfo(string content, double waitTimer, Action? agreeEventCallback = null);

    public static void Show(WindowInfo info)
    {
        var data = new AlertData(
            StrUtil.FMMatchUserLanguage(info.content),
            info.type == DialogType.OK ? AlertType.Ok : AlertType.OK_CANCEL,
            CountdownTime: 0,
            AlertPosition.Normal,
            info.agreeBtnText.Length > 0 ? info.agreeBtnText : StrUtil.GetStr("同意"),
            info.rejectBtnText.Length > 0 ? info.rejectBtnText : StrUtil.GetStr("取消"),
            Title: "");
        // Not through ShowAlert, which shows equal alerts once: each dialog has callbacks of its own.
        var opened = new NewAlert(data, answer => (answer == BaseBox.EnumButtonClick.OK ? info.agreeEventCallback : info.rejectEventCallback)?.Invoke());
        if (info.type == DialogType.OK)
            opened.Dismissed = info.agreeEventCallback;
        opened.Listen(eEventType.HIDE_ALL_FGUI_WINDOW_DIALOG, _ => opened.Close());
        AppUIManager.Inst.OpenFGUIByWindow(opened);
    }

    public static void Show(TipInfo info)
    {
        Tips.Show(info.content, countdownTime: info.waitTimer);
        if (info.agreeEventCallback is { } callback)
            World.Current.Root.Delay(info.waitTimer, callback);
    }
}
