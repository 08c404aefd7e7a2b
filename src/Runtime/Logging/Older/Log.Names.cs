using Mochuan.Runtime;

namespace LegacyQivwq;

/// <summary>Other forms of the log's members.</summary>
public static partial class Log
{
    public static void RLog(MT module, string message) => Info($"{module}{message}");

    public static string GetLogPath() => World.Current.Single<LogFiles>().Folder;

    /// <summary>The files that were started between two Unix times; null when there is none.</summary>
    public static MemoryStream? GetLogFilesContentByTime(long begin_time, long end_time) =>
        World.Current.Single<LogFiles>().GetLogFilesContentByTime(begin_time, end_time);
}
