namespace Mochuan.Client.Ui;

public static partial class ImageLoader
{
    const int SecondsToAnswer = 60;

    /// <summary>Keeps a picture as a PNG under its own name, in a folder of the client's. One that is there is not fetched again.</summary>
    public static async Task DownloadIconImage(string url, string folder)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        var file = FileManager.Inside(FileManager.GetFilePath(folder), name);
        if (name.Length == 0 || name == url || File.Exists(file))
            return;
        Log.Info($"downloading new image: {url}");
        if (await WebRequestNew.BaseWebRequest.GetTexture(url, SecondsToAnswer) is not { } picture)
        {
            Log.Error($"downloading err {url}");
            return;
        }
        using var png = new MemoryStream();
        picture.Image.Save(png, new PngBitmapEncoderOptions());
        await AtomicFile.TryWrite(file, png.ToArray());
    }
}
