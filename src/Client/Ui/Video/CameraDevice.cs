namespace Mochuan.Client.Ui;

/// <summary>Which camera the video engine opens.</summary>
public sealed class CameraDevice : SingletonBase<CameraDevice>
{
    /// <summary>Gives the engine's address of the first camera, or null for none. A video file may stand in for it.</summary>
    public Func<string?> Find { get; set; } = () =>
        OperatingSystem.IsWindows() ? "dshow://"
        : OperatingSystem.IsMacOS() ? "avcapture://"
        : Directory.EnumerateFiles("/dev", "video*").Order(StringComparer.Ordinal).Select(device => "v4l2://" + device).FirstOrDefault();
}
