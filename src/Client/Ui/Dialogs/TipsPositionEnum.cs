namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Where toasts appear; the normal place is near the foot of the board.</summary>
public enum TipsPositionEnum
{
    Normal = 0,
    Top = 1,
    Bottom = 2,

    /// <summary>Between the name and the fields of the login screen.</summary>
    AboveForm = 3,
}
