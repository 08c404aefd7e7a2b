namespace Mochuan.Client.Ui;

/// <summary>Pictures that are kept as files with names of their own, outside the common cache.</summary>
public static class DownLoadThePic
{
    /// <summary>Host, folders and file name in one word.</summary>
    public static string GetPictureNameByUrl(string url) => string.Concat(url.Split('/').Skip(2));

    public static string GetPhotoLocalPathByPicName(string name) => FileManager.Inside(FileManager.GetFilePath("OperateActivityPic"), name);

    /// <summary>The picture of an event; null when it cannot be had.</summary>
    public static Task<WebPicture?> DownloadPhoto(string url) => Fetch(url, GetPhotoLocalPathByPicName(GetPictureNameByUrl(url)), isForced: false);

    /// <summary>Shows a picture that is kept in a folder. Forced, it is fetched although it is there.</summary>
    public static async Task DownPicture(string url, string folder, Picture widget, bool isForced = false)
    {
        if (await Fetch(url, FileManager.Inside(folder, CommonTool.GetMd5String(url) + ".pic"), isForced) is { } picture)
            widget.Show(picture.Image);
    }

    static async Task<WebPicture?> Fetch(string url, string path, bool isForced)
    {
        // A file that is no picture is fetched again.
        if (!isForced && FileManager.TryRead(path) is { } bytes && WebPicture.Decode(bytes) is { } kept)
            return kept;
        return await DownloadManager.Inst.Download(url) is { Length: > 0 } content && await AtomicFile.TryWrite(path, content) ? WebPicture.Decode(content) : null;
    }
}
