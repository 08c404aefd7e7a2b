namespace Mochuan.Client.Ui;

/// <summary>A screen or window that takes picked pictures while it is open.</summary>
public interface IImagePickerReceiver
{
    ImagePickerType Purpose { get; }

    /// <summary>The path is empty when the choice of the player's own picture was given up.</summary>
    void ShowScreenShotView(string path);
}
