namespace Mochuan.Client.Ui;

/// <summary>Avatars by default.</summary>
public static partial class ImageLoader
{
    const int DefaultAvatars = 49;

    /// <summary>Shows an avatar of the service's own set.</summary>
    public static void LoadDefaultAvatar(int avatarId, Picture loader) =>
        loader.Address = avatarId is >= 1 and <= DefaultAvatars ? UserInfoHelp.GetUserAvatarUrl(0, avatarId, "") : placeholder;

    /// <summary>Shows the avatar that everybody starts with.</summary>
    public static void SetQivAvatar(Picture loader) => loader.Address = UserInfoHelp.GetUserAvatarUrl(0, 0, "");
}
