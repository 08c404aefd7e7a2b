using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Mochuan.Client.Ui;

namespace Mochuan.Desktop;

/// <summary>Tells a script what the window shows and where (tools/window.sh). With MOCHUAN_OUTLINE set, SIGUSR2 writes it to that file.</summary>
/// <remarks>A line is "x y width height /View/Outer/Inner text", in pixels, for each name and text that is enabled and lies under no other window.</remarks>
static class Outline
{
    /// <summary>The first user signal belongs to the engine of the web pages.</summary>
    const PosixSignal UserSignal = (PosixSignal)12;

    /// <summary>Null when nobody has asked for it.</summary>
    public static IDisposable? Offer(Window window)
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("MOCHUAN_OUTLINE") is not { Length: > 0 } file)
            return null;
        return PosixSignalRegistration.Create(UserSignal, signal =>
        {
            signal.Cancel = true;
            Dispatcher.UIThread.Post(() =>
            {
                // Whole at once for whoever waits for it, but not flushed to the disk: a busy one would hold up the window.
                File.WriteAllText(file + ".new", string.Concat(Lines(window, window, "")));
                File.Move(file + ".new", file, overwrite: true);
            });
        });
    }

    static IEnumerable<string> Lines(Window window, Visual part, string path)
    {
        if (part is { IsVisible: false } or InputElement { IsEnabled: false })
            return [];
        var name = NameOf(part);
        var text = part is TextBlock block ? block.Text ?? block.Inlines?.Text : null;
        path += name is null ? "" : $"/{name}";
        var inside = part.GetVisualChildren().SelectMany(child => Lines(window, child, path));
        if ((name ?? text) is null || Place(window, part) is not { } place)
            return inside;
        // Word joiners only steer the line breaks.
        var words = text?.Replace("\u2060", "").ReplaceLineEndings(" ");
        return inside.Prepend($"{place.Center.X} {place.Center.Y} {place.Width} {place.Height} {path} {words}\n");
    }

    static string? NameOf(Visual part) => part switch
    {
        StageLayer layer => layer.Tag?.GetType().Name,
        { Name: { } name } when !name.StartsWith("PART_", StringComparison.Ordinal) => name,
        _ => null,
    };

    /// <summary>Null where a click would go to another window, or to nothing.</summary>
    static PixelRect? Place(Window window, Visual part)
    {
        var place = new Rect(part.Bounds.Size).TransformToAABB(part.TransformToVisual(window) ?? default);
        var hit = window.InputHitTest(place.Center) as Visual;
        return hit is not null && LayerOf(hit) == LayerOf(part) ? PixelRect.FromRect(place, window.RenderScaling) : null;
    }

    static StageLayer? LayerOf(Visual part) => part.FindAncestorOfType<StageLayer>();
}
