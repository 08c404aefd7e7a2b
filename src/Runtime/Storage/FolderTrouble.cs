namespace Mochuan.Runtime;

/// <summary>Why nothing can be stored in a folder.</summary>
/// <param name="Folder">The folder.</param>
/// <param name="IsFull">Its disk has no room left.</param>
/// <param name="Reason">In the system's words.</param>
public sealed record FolderTrouble(string Folder, bool IsFull, string Reason)
{
    /// <summary>With less than this a store would soon be full again.</summary>
    const int BytesNeeded = 4 << 20;

    /// <summary>The system's number for a full disk; Windows has another.</summary>
    const int NoSpace = 28, WindowsNoSpace = unchecked((int)0x80070070);

    /// <summary>Null when a good deal can be written there. The folder is made if it is missing.</summary>
    public static FolderTrouble? Of(string folder)
    {
        var trial = Path.Combine(folder, $"trial-{Environment.ProcessId}");
        try
        {
            Directory.CreateDirectory(folder);
            using var file = new FileStream(trial, new FileStreamOptions
            {
                Mode = FileMode.Create,
                Access = FileAccess.Write,
                PreallocationSize = BytesNeeded,
                Options = FileOptions.DeleteOnClose,
            });
            file.WriteByte(0);
            file.Flush(flushToDisk: true);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new(folder, error.HResult is NoSpace or WindowsNoSpace, error.Message);
        }
    }
}
