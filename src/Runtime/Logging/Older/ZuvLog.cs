namespace Mochuan.Runtime;

/// <summary>The log as the review of records and the AI's curves write to it.</summary>
public static class ZuvLog
{
    public static void ShowLog(string message) => LegacyQivwq.Log.Info(message);
}
