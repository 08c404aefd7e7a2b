using System.Runtime.InteropServices;
using LibVLCSharp.Shared;

namespace Mochuan.Client.Ui;

/// <summary>The libvlc that is installed, started with the first video.</summary>
static class VideoEngine
{
    static readonly Lazy<LibVLC?> Engine = new(Start);

    /// <summary>Null where it is not installed.</summary>
    public static LibVLC? Current => Engine.Value;

    static LibVLC? Start()
    {
        // VLC installs it in a folder of its own, but on Linux among the system's libraries, and there without the bare name.
        var (folder, file) =
            OperatingSystem.IsWindows() ? (Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ProgramFiles), "VideoLAN", "VLC"), "libvlc.dll")
            : OperatingSystem.IsMacOS() ? ("/Applications/VLC.app/Contents/MacOS/lib", "libvlc.dylib")
            : ("", "libvlc.so.5");
        NativeLibrary.SetDllImportResolver(typeof(LibVLC).Assembly, (name, _, _) =>
            name == "libvlc" && NativeLibrary.TryLoad(Path.Combine(folder, file), out var library) ? library : 0);
        try
        {
            Core.Initialize(folder);
            return new LibVLC("--quiet", "--no-video-title-show");
        }
        catch (Exception error) when (error is DllNotFoundException or VLCException)
        {
            return null;
        }
    }
}
