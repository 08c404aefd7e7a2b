using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;

namespace Mochuan.Client.Ui;

/// <summary>Parts that the player may put where they like.</summary>
public static class Dragging
{
    /// <summary>Lets the control be moved inside the stage; afterwards tells how far it lies from its own place.</summary>
    public static void SetGObjectDrag(this Control control, Vector from = default, Action<Vector>? dropped = null)
    {
        var offset = new TranslateTransform(from.X, from.Y);
        control.RenderTransform = offset;
        Point? grip = null;
        control.PointerPressed += (_, e) =>
        {
            grip = e.GetPosition(control);
            e.Pointer.Capture(control);
        };
        control.PointerMoved += (_, e) =>
        {
            if (grip is not { } held)
                return;
            var step = e.GetPosition(control) - held;
            var place = control.Bounds.Position + new Point(offset.X + step.X, offset.Y + step.Y);
            var room = ((Control)control.Parent!).Bounds.Size - control.Bounds.Size;
            offset.X = Math.Clamp(place.X, 0, Math.Max(0, room.Width)) - control.Bounds.X;
            offset.Y = Math.Clamp(place.Y, 0, Math.Max(0, room.Height)) - control.Bounds.Y;
        };
        control.PointerReleased += (_, _) =>
        {
            if (grip != null)
                dropped?.Invoke(new Vector(offset.X, offset.Y));
            grip = null;
        };
    }
}
