using FlashCap;

namespace Mochuan.Client.Ui;

/// <summary>The first camera of the machine, read by the system's own means.</summary>
public sealed class CameraDevice : SingletonBase<CameraDevice>
{
    const int WantedPixels = 1280 * 960;

    /// <summary>Opens the camera, which then hands on each of its pictures as a file, on a thread of its own. Null when there is none, or none that may be used.</summary>
    public Func<Action<byte[]>, Task<IDisposable?>> Open { get; set; } = picture => Task.Run(() => OpenFirst(picture));

    static async Task<IDisposable?> OpenFirst(Action<byte[]> picture)
    {
        try
        {
            var cameras = new CaptureDevices().EnumerateDescriptors()
                .Select(camera => (Camera: camera, Format: camera.Characteristics.Where(format => format.PixelFormat != PixelFormats.Unknown).MinBy(Distance)));
            if (cameras.FirstOrDefault(camera => camera.Format is not null) is not { Format: { } format } found)
                return null;
            var device = await found.Camera.OpenAsync(format, frame => picture(frame.Buffer.CopyImage()));
            await device.StartAsync();
            return device;
        }
        // Each system fails in its own ways: another program has the camera, or the user has forbidden it.
        catch (Exception error)
        {
            Log.Error($"The camera cannot be opened: {error}");
            return null;
        }
    }

    static int Distance(VideoCharacteristics format) => Math.Abs(format.Width * format.Height - WantedPixels);
}
