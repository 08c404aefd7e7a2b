using System.Runtime.InteropServices;
using LibVLCSharp.Shared;

namespace Mochuan.Client.Ui;

/// <summary>The system's libvlc, started with the first video.</summary>
static class VideoEngine
{
    static readonly Lazy<LibVLC?> Engine = new(Start);

    /// <summary>Null where it is not installed.</summary>
    public static LibVLC? Current => Engine.Value;

    static LibVLC? Start()
    {
        // Linux has the library's bare name only with its development files.
        NativeLibrary.SetDllImportResolver(typeof(LibVLC).Assembly, (name, _, _) =>
            name == "libvlc" && NativeLibrary.TryLoad("libvlc.so.5", out var library) ? library : 0);
        try
        {
            return new LibVLC("--quiet", "--no-video-title-show");
        }
        catch (Exception error) when (error is DllNotFoundException or VLCException)
        {
            return null;
        }
    }
}
