namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The kinds of toast.</summary>
public enum TipsShowTypeEnum
{
    Normal = 0,
    /// <summary>A light one.</summary>
    Special = 1,
    /// <summary>Shows the seconds that it has left.</summary>
    Countdown_Normal = 2,
}
