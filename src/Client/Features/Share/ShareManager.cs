namespace Mochuan.Client.Features.Share;

/// <summary>Shares a link or a picture. Each operation tells the user how it went, and is true only when it worked.</summary>
public static class ShareManager
{
    const int LargestDownload = 16 << 20;

    static readonly TimeSpan DownloadTimeout = TimeSpan.FromSeconds(30);
    static readonly string[] PictureEndings = [".jpg", ".jpeg", ".png", ".gif", ".webp"];

    /// <summary>Fills the template of a link. Each value is escaped by itself, so that a title cannot add a field.</summary>
    public static string Link(string template, params object?[] values) => string.Format(
        CultureInfo.InvariantCulture,
        template,
        [.. values.Select(value => Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""))]);

    public static async Task<bool> ShareWithUrl(SharePlatform type, string title, string summary, string link)
    {
        if (!Begin(type, $"the link \"{title}\" ({summary})"))
            return false;
        if (!NativeUtilsWrapper.IsPhone)
            return await DesktopShare.Inst.CopyLink(link);
        PhoneShare.ShareUrl(type, title, summary, link, await PictureFile(PhoneShare.icon));
        return true;
    }

    /// <summary>A picture of a part of a screen, whole even where it is scrolled out of sight.</summary>
    public static Task<bool> ShareWithPhoto(SharePlatform type, string saveKey, Visual area) => Share(type, saveKey, TextureUtility.Capture(area));

    /// <summary>A picture of these pixels of the window.</summary>
    public static Task<bool> ShareWithPhoto(SharePlatform type, string saveKey, PixelRect area) => Share(type, saveKey, TextureUtility.ScreenShot(area));

    /// <summary>A picture of the whole window, scaled to a size.</summary>
    public static Task<bool> ShareWithPhoto(SharePlatform type, string saveKey, PixelSize size) => Share(type, saveKey, TextureUtility.ScreenShot(size: size));

    /// <param name="picture">A path, a file address or a web address; so is the thumbnail, which may be empty.</param>
    public static async Task<bool> ShareWithPhotoPath(SharePlatform type, string picture, string thumbnail = "")
    {
        if (picture.Length == 0)
        {
            Log.Info("ShareWithPhotoPath: savePath is null or empty");
            return false;
        }
        if (await PictureFile(picture) is not { } path)
            return DesktopShare.Failed();
        if (!NativeUtilsWrapper.IsPhone)
            return await ShareToSocialMedia(type, path, File.ReadAllBytes(path));
        if (!Begin(type, "a picture"))
            return false;
        PhoneShare.ShareImageByPath(type, path, await PictureFile(thumbnail));
        return true;
    }

    /// <param name="path">Where a phone keeps the picture. Its ending is that of a saved file, too.</param>
    public static async Task<bool> ShareToSocialMedia(SharePlatform type, string path, byte[] picture, byte[]? thumbnail = null)
    {
        if (!Begin(type, "a picture"))
            return false;
        return NativeUtilsWrapper.IsPhone
            ? await PhoneShare.ShareImage(type, path, picture, thumbnail) || DesktopShare.Failed()
            : await DesktopShare.Inst.SavePicture(Path.GetExtension(path), picture);
    }

    /// <summary>Where a downloaded picture is kept. Nothing of the address but a known ending gets into the name.</summary>
    public static string BuildTempSharePath(Uri address)
    {
        var ending = PictureEndings.FirstOrDefault(known => address.AbsolutePath.EndsWith(known, StringComparison.OrdinalIgnoreCase), ".jpg");
        return Path.Combine(FileManager.GetFilePath("cropping"), "shareByUrl", UtilityTools.MD5_32(address.AbsoluteUri) + ending);
    }

    static Task<bool> Share(SharePlatform type, string saveKey, SKBitmap? picture)
    {
        using (picture)
            return picture is null
                ? Task.FromResult(DesktopShare.Failed())
                : ShareToSocialMedia(type, PathManager.GetTempSharePath(saveKey), TextureUtility.EncodeJpg(picture));
    }

    /// <summary>The file that a path or an address names, if it holds a picture.</summary>
    static async Task<string?> PictureFile(string place)
    {
        var path = Uri.TryCreate(place, UriKind.Absolute, out var address) switch
        {
            true when address.Scheme is "http" or "https" => await Download(address),
            true when address.IsFile => address.LocalPath,
            _ => place,
        };
        using var decoded = path is null ? null : TextureUtility.LoadTexture(path);
        return decoded is null ? null : path;
    }

    /// <summary>The file of a picture from the web; null when it cannot be had. Only whole pictures are kept.</summary>
    static async Task<string?> Download(Uri address)
    {
        var path = BuildTempSharePath(address);
        if (File.Exists(path))
            return path;
        if (address.Scheme != "https" && !ServiceSettings.Inst.IsOwn(address.AbsoluteUri))
            return null;
        var reply = await WebClient.Inst.Send(HttpMethod.Get, address.AbsoluteUri, null, DownloadTimeout, mostBytes: LargestDownload);
        using var picture = reply.Status == 200 ? TextureUtility.Decode(reply.Body) : null;
        return picture is not null && await AtomicFile.TryWrite(path, reply.Body) ? path : null;
    }

    /// <summary>False, and the user is told, when a phone lacks the target's app.</summary>
    static bool Begin(SharePlatform type, string what)
    {
        if (type is < SharePlatform.YP or > SharePlatform.PLZone)
            throw new ArgumentOutOfRangeException(nameof(type), type, null);
        Log.Info($"Sharing {what} to {type}");
        return !NativeUtilsWrapper.IsPhone || PhoneShare.HasApp(type);
    }
}
