namespace Mochuan.Online;

/// <summary>The client's folders below the profile's own, each made when it is asked for. Their paths end in "/".</summary>
public static partial class FileManager
{
    /// <summary>Downloaded game records.</summary>
    public static string GetChessPath() => GetFilePath("Chess");

    public static string GetDownLoadConfigFilePath(string strFilePath) => Inside(GetFilePath("Config"), strFilePath);

    public static string GetFilePath(string strPath) =>
        Directory.CreateDirectory(Path.Combine(World.Current.Folders.Private, strPath)).FullName + "/";

    /// <summary>Writes a whole file; a file of that name is replaced only when the new one is complete.</summary>
    public static Task<bool> CreateModelFile(string path, string name, ReadOnlyMemory<byte> info) =>
        AtomicFile.TryWrite(Inside(path, name), info);

    /// <summary>Null where there is no such file or, with a line in the log, where it cannot be read.</summary>
    public static byte[]? TryRead(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} was not read: {error.Message}");
            return null;
        }
    }

    /// <summary>The place of a file in a folder. The name may come from outside: whatever could lead elsewhere is replaced.</summary>
    public static string Inside(string folder, string name)
    {
        var clean = string.Concat(name.Select(letter => letter < ' ' || "/\\:*?\"<>|".Contains(letter) ? '_' : letter));
        return folder.TrimEnd('/') + "/" + (clean is "." or ".." ? clean.Replace('.', '_') : clean);
    }
}
