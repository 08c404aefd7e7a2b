namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What an alert says. Two alerts that say the same are one: the second is not opened.</summary>
public sealed record AlertData(
    string Content, AlertType Type, int CountdownTime, AlertPosition Position, string OkBtnText, string CancelBtnText, string Title)
{
    /// <summary>The buttons of each type; a missing text is a missing button.</summary>
    static readonly Dictionary<AlertType, (string? Ok, string? Cancel)> Buttons = new()
    {
        [AlertType.OK_CANCEL] = ("确定", "取消"),
        [AlertType.Ok] = ("确定", null),
        [AlertType.COUNTDOWN_OK_CANCEL] = ("确定", "取消"),
        [AlertType.COUNTDOWN_CANCEL] = (null, "取消"),
        [AlertType.AGREE] = ("同意", "不同意"),
        [AlertType.CANCEL] = (null, "取消"),
        [AlertType.COUNTDOWN_AGREE] = ("同意", "不同意"),
        [AlertType.RELOGIN_OR_CONTINUE] = ("继续重连", "退出"),
        [AlertType.RELOGIN_OR_CONTINUE_OR_CLOSE] = ("继续重连", "退出"),
    };

    public string? OkText => Buttons[Type].Ok is { } usual ? StrUtil.GetStr(StringHelper.Either(OkBtnText, usual)) : null;

    public string? CancelText => Buttons[Type].Cancel is { } usual ? StrUtil.GetStr(StringHelper.Either(CancelBtnText, usual)) : null;

    public bool CountsDown => Type is AlertType.COUNTDOWN_OK_CANCEL or AlertType.COUNTDOWN_CANCEL or AlertType.COUNTDOWN_AGREE;
}
