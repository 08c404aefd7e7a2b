namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What a wait window says, and for how many seconds.</summary>
/// <param name="IsRetry">When the time is up the opener is told instead of the player.</param>
public sealed record WaitData(int time, string title, string OutTimeTips = "请求超时，请检查网络后重试", bool IsRetry = false);
