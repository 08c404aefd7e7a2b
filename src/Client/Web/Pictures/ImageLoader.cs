namespace Mochuan.Client.Web;

/// <summary>How screens show pictures that live at a web address. <see cref="NetworkTextureManager"/> fetches and keeps them.</summary>
public static class ImageLoader
{
    /// <summary>Stands for a player whose picture cannot be had.</summary>
    public const string placeholder = "ui://CommonRes/avatar_4";

    const int DefaultAvatars = 49;

    /// <summary>Until the picture is there, and when there is none, the place shows its <see cref="Picture.Placeholder"/>.</summary>
    public static void SetAsyncImage(string? address, Picture loader) => loader.Address = address ?? "";

    /// <summary>Shows an avatar of the service's own set.</summary>
    public static void LoadDefaultAvatar(int avatarId, Picture loader) =>
        loader.Address = avatarId is >= 1 and <= DefaultAvatars ? UserInfoHelp.GetUserAvatarUrl(0, avatarId, "") : placeholder;

    /// <summary>Shows the avatar that everybody starts with.</summary>
    public static void SetQivAvatar(Picture loader) => loader.Address = UserInfoHelp.GetUserAvatarUrl(0, 0, "");

    /// <summary>Fetches a picture that will be shown soon.</summary>
    public static void AsyncDownloadImage(string address) => NetworkTextureManager.Inst.LoadTexture(address).Forget();
}
