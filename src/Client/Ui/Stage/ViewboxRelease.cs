using Avalonia.Collections;
using Avalonia.LogicalTree;

namespace Mochuan.Client.Ui;

/// <summary>
/// The inner container of a <see cref="Viewbox"/> (every scroll bar has some) is no logical child, so it never hears that its view has closed.
/// Its styles would go on listening to the stage's classes, and keep the whole view alive.
/// </summary>
static class ViewboxRelease
{
    public static void Install() => Viewbox.ChildProperty.Changed.AddClassHandler<Viewbox>((box, _) =>
    {
        var children = (IAvaloniaList<ILogical>)((ILogical)box).LogicalChildren;
        if (box.GetVisualChildren().First() is var container && !children.Contains(container))
            children.Add(container);
    });
}
