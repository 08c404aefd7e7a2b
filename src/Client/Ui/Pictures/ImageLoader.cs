namespace Mochuan.Client.Ui;

/// <summary>The avatars of the service's own set, and pictures fetched ahead by <see cref="NetworkTextureManager"/>.</summary>
public static partial class ImageLoader
{
    /// <summary>Stands for a player whose picture cannot be had.</summary>
    public const string placeholder = "ui://CommonRes/avatar_4";

    /// <summary>Fetches a picture that will be shown soon.</summary>
    public static void AsyncDownloadImage(string address) => NetworkTextureManager.Inst.LoadTexture(address).Forget();
}
