using Mochuan.Runtime;

namespace LegacyQivwq;

/// <summary>The client's one log. Any thread may write; no line may hold a password, a token or a signed address, since logs are uploaded.</summary>
public static partial class Log
{
    /// <summary>From here on everything that the process logs goes to the current world's log files.</summary>
    public static void Init(int maxfilecount)
    {
        var files = World.Current.Single<LogFiles>();
        files.MAX_LOGFILE_COUNT = maxfilecount;
        ConsoleLog.Written = files.HandleCrashLog;
    }

    public static void Debug(object? value) => ConsoleLog.Write(LogKind.Info, $"{value}");

    public static void Info(object? value) => ConsoleLog.Write(LogKind.Info, $"{value}");

    /// <summary>Something odd that the client copes with. The file keeps it as an ordinary line.</summary>
    public static void Warning(object? value) => ConsoleLog.Write(LogKind.Info, $"{value}");

    public static void Error(object? value) => ConsoleLog.Write(LogKind.Error, $"{value}");

    /// <summary>The newest files, oldest of them first; null when they cannot be read.</summary>
    public static MemoryStream? GetLastestFilesContent(int count) =>
        World.Current.Single<LogFiles>().GetLastestFilesContent(count);
}
