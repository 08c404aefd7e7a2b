using System.Collections;
using System.Reflection;
using Avalonia;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Tests.Endurance;

/// <summary>Something on the stage that answers to the mouse.</summary>
/// <param name="Name">Its view and the names down to it: the same at each visit, and for all rows of a list.</param>
sealed record Target(Control Part, string Name)
{
    /// <summary>Nothing public tells that a picture or a row listens for taps.</summary>
    static readonly FieldInfo Handlers = typeof(Interactive).GetField("_eventHandlers", BindingFlags.NonPublic | BindingFlags.Instance)!;

    /// <summary>All that no modal window covers. Some may be scrolled out of sight or lie under others.</summary>
    public static List<Target> On(Stage stage)
    {
        var layers = stage.Layers.Where(layer => layer.IsVisible).ToList();
        var found = new List<Target>();
        foreach (var layer in layers.Skip(layers.FindLastIndex(layer => layer.Modal)))
            Collect(layer, layer.Tag?.GetType().Name ?? "", found);
        return found;
    }

    /// <summary>A button, or else a row or a picture that acts like one.</summary>
    public bool IsPressed => Part is Button || Part is not TextBox && Listens(Part, InputElement.TappedEvent);

    public bool IsHitAt(Point place) =>
        TopLevel.GetTopLevel(Part) is { } window
        && window.InputHitTest(Part.TranslatePoint(place, window)!.Value) is Visual hit
        && (hit == Part || Part.IsVisualAncestorOf(hit));

    static void Collect(Control part, string path, List<Target> found)
    {
        if (part is not { IsVisible: true, IsEnabled: true, IsHitTestVisible: true })
            return;
        if (part is { Name: { } name, TemplatedParent: null })
            path += "/" + name;
        if (part.Bounds is { Width: > 0, Height: > 0 } && Answers(part))
            found.Add(new Target(part, path));
        if (part is TextBox or Slider or Avalonia.Controls.Primitives.ScrollBar)
            return;
        foreach (var child in part.GetVisualChildren().OfType<Control>())
            Collect(child, path, found);
    }

    static bool Answers(Control part) =>
        part is Button or TextBox or Slider or RezovEvBoard or RichText or PictureCropper
        || Listens(part, InputElement.TappedEvent) || Listens(part, InputElement.PointerPressedEvent);

    static bool Listens(Control part, RoutedEvent to) => Handlers.GetValue(part) is IDictionary events && events.Contains(to);
}
