namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What a wait window says, and for how many seconds.</summary>
/// <param name="OutTimeTips">What the player is told when the time is up; null for the usual words.</param>
/// <param name="IsRetry">When the time is up the opener is told instead of the player.</param>
public sealed record WaitData(int time, string title, string? OutTimeTips = null, bool IsRetry = false);
