namespace Mochuan.Online;

/// <summary>Places for pictures that are shared.</summary>
public static class PathManager
{
    /// <summary>Where the picture of a share is put together. Its title begins its name.</summary>
    public static string GetTempSharePath(string title) =>
        FileManager.Inside(FileManager.GetFilePath("cropping"), $"{title}_{CommonTool.DataTimeToUnixNow() + UserInfoData.Inst.Self.uid}.jpg");
}
