namespace Mochuan.Online;

/// <summary>Folders of the older recorder and of updates.</summary>
public static partial class FileManager
{
    /// <summary>The state of the hand recorder.</summary>
    public static string GetOrLenTJPath() => GetFilePath("OrlenTJ");

    /// <summary>The update package. An empty name gives the folder itself.</summary>
    public static string GetDownloadFilePath(string strFilePath) => Inside(GetFilePath("DownloadFile"), strFilePath);
}
