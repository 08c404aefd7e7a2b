namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Whether a toast shows the seconds that it has left.</summary>
public enum TipsShowTypeEnum
{
    Normal = 0,
    Countdown_Normal = 2,
}
