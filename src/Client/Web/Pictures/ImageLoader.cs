namespace Mochuan.Client.Web;

/// <summary>The avatars of the service's own set, and pictures fetched ahead by <see cref="NetworkTextureManager"/>.</summary>
public static partial class ImageLoader
{
    /// <summary>Stands for a player whose picture cannot be had.</summary>
    public const string placeholder = "ui://CommonRes/avatar_4";

    const int DefaultAvatars = 49;

    /// <summary>Shows an avatar of the service's own set.</summary>
    public static void LoadDefaultAvatar(int avatarId, Picture loader) =>
        loader.Address = avatarId is >= 1 and <= DefaultAvatars ? UserInfoHelp.GetUserAvatarUrl(0, avatarId, "") : placeholder;

    /// <summary>Shows the avatar that everybody starts with.</summary>
    public static void SetQivAvatar(Picture loader) => loader.Address = UserInfoHelp.GetUserAvatarUrl(0, 0, "");

    /// <summary>Fetches a picture that will be shown soon.</summary>
    public static void AsyncDownloadImage(string address) => NetworkTextureManager.Inst.LoadTexture(address).Forget();
}
