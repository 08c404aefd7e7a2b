namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Where an alert lies: in the middle, or low enough to leave a board free.</summary>
public enum AlertPosition
{
    Normal = 0,
    Bottom = 1,
}
