using static Mochuan.Client.Ui.ParloHelp;
using static Mochuan.Client.Ui.YpHelper;

namespace Mochuan.Client.Features.Share;

/// <summary>Hands links and pictures to the messaging apps of a host that has them. The apps tell the user how it went.</summary>
static class PhoneShare
{
    const int IconSide = 150;

    /// <summary>The picture on the card of a link.</summary>
    public static string icon => ServiceSettings.Inst.Host(WebHost.Main) + "/Public/Images/icon.png";

    /// <summary>Tells the user when the target's app is missing.</summary>
    public static bool HasApp(SharePlatform type)
    {
        var isThere = IsYp(type) ? IsYPInstalled() : IsInstallParlo();
        if (!isThere)
            Tips.Show(StrUtil.GetStr(IsYp(type) ? "设备未安装YP!" : "设备未安装飞笺!"));
        return isThere;
    }

    /// <param name="iconPath">Null where the icon could not be had: the card then has none.</param>
    public static void ShareUrl(SharePlatform type, string title, string summary, string link, string? iconPath)
    {
        if (IsYp(type))
        {
            YpShareUrl(YpSceneOf(type), title, summary, link, icon, appName: "");
            return;
        }
        using var picture = iconPath is null ? null : TextureUtility.LoadTexture(iconPath);
        using var small = picture is null ? null : TextureUtility.ScaleBilinear(picture, IconSide, IconSide);
        OnOpenParloShareUrl(ParloSceneOf(type), link, title, summary, small is null ? [] : TextureUtility.EncodeJpg(small));
    }

    /// <summary>YP takes only files, so the picture is written to the path for it. False when that fails.</summary>
    public static async Task<bool> ShareImage(SharePlatform type, string path, byte[] picture, byte[]? thumbnail)
    {
        if (!IsYp(type))
            OnOpenParloShareImage(ParloSceneOf(type), picture, ParloThumb.BuildParloThumb(picture, thumbnail));
        else if (await AtomicFile.TryWrite(path, picture))
            YpShareImage(YpSceneOf(type), path);
        else
            return false;
        return true;
    }

    /// <param name="thumbnailPath">Null has the thumbnail made of the picture.</param>
    public static void ShareImageByPath(SharePlatform type, string path, string? thumbnailPath)
    {
        if (IsYp(type))
            YpShareImage(YpSceneOf(type), path);
        else
            OnOpenParloShareImageByPath(ParloSceneOf(type), path, ParloThumb.BuildParloThumb(File.ReadAllBytes(thumbnailPath ?? path)));
    }

    static bool IsYp(SharePlatform type) => type is SharePlatform.YP or SharePlatform.YPZone;

    static YpScene YpSceneOf(SharePlatform type) => type == SharePlatform.YP ? YpScene.Session : YpScene.Ypzone;

    static ParloScene ParloSceneOf(SharePlatform type) => type == SharePlatform.PL ? ParloScene.Session : ParloScene.Timeline;
}
