namespace Mochuan.Client.App;

/// <summary>Dialogs and tips that need no class of their own. The house's alert and toast draw them.</summary>
public sealed partial class WindowManger
{
    readonly List<NewAlert> dialogs = [];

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

    void OnShowDialog(WindowInfo info)
    {
        dialogs.RemoveAll(dialog => !dialog);
        dialogs.Add(NewAlert.ShowAlert(
            info.content,
            info.type == DialogType.OK ? AlertType.Ok : AlertType.OK_CANCEL,
            answer => (answer == BaseBox.EnumButtonClick.OK ? info.agreeEventCallback : info.rejectEventCallback)?.Invoke(),
            OkBtnText: info.agreeBtnText.Length > 0 ? info.agreeBtnText : StrUtil.GetStr("同意"),
            CancelBtnText: info.rejectBtnText.Length > 0 ? info.rejectBtnText : StrUtil.GetStr("取消")));
    }

    void OnHideDialog()
    {
        foreach (var dialog in dialogs.ToArray())
            dialog.Close();
    }

    static void OnShowTip(TipInfo info)
    {
        Tips.Show(info.content, countdownTime: info.waitTimer);
        if (info.agreeEventCallback is { } callback)
            World.Current.Root.Delay(info.waitTimer, callback);
    }
}
