namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Which buttons an alert has, and whether it closes by itself.</summary>
public enum AlertType
{
    OK_CANCEL = 0,
    Ok = 1,
    COUNTDOWN_OK_CANCEL = 2,
    COUNTDOWN_CANCEL = 3,
    AGREE = 4,
    CANCEL = 5,
    COUNTDOWN_AGREE = 6,
    RELOGIN_OR_CONTINUE = 7,
    RELOGIN_OR_CONTINUE_OR_CLOSE = 8,
}
