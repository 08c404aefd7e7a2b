using Avalonia.Headless;
using Avalonia.Media.Imaging;
using Mochuan.Texts;

namespace Mochuan.Tests;

/// <summary>The pixels of a test's window.</summary>
static class WindowPictures
{
    const double CoarseScaling = 0.125;

    /// <summary>Every click draws several frames in software, which at full size takes most of a test's time. The layout stays the same.</summary>
    public static void DrawCoarsely(this Window window) => window.SetRenderScaling(CoarseScaling);

    /// <summary>The picture with one pixel to a unit of the window.</summary>
    public static WriteableBitmap CaptureSharply(this Window window)
    {
        window.SetRenderScaling(1);
        var frame = window.CaptureRenderedFrame()!;
        window.DrawCoarsely();
        return frame;
    }

    /// <summary>For a fixture's Dispose, when the result is known: a failed test leaves its last picture in artifacts/failed.</summary>
    /// <param name="whose">Tells the windows of one test apart.</param>
    public static void SavePictureIfFailed(this Window window, string whose)
    {
        var test = TestContext.Current;
        if (test.TestState?.Result != TestResult.Failed)
            return;
        var folder = Path.Combine(SourceTexts.FindRepository(AppContext.BaseDirectory), "artifacts", "failed");
        Directory.CreateDirectory(folder);
        using var frame = window.CaptureSharply();
        frame.Save(Path.Combine(folder, $"{test.TestMethod?.MethodName}-{whose}.png"), new PngBitmapEncoderOptions());
    }
}
