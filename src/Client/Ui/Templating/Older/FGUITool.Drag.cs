namespace Mochuan.Client.Ui;

public static partial class FGUITool
{
    /// <summary>Lets the pointer drag a child of a canvas about inside a rectangle, and tells of each move and of the end.</summary>
    public static void SetGObjectDrag(this Control child, Rect area, Action? onStart = null, Action? onMove = null, Action? onEnd = null)
    {
        Point? grip = null;
        child.PointerPressed += (_, e) =>
        {
            grip = e.GetPosition(child);
            onStart?.Invoke();
        };
        child.PointerMoved += (_, e) =>
        {
            if (e.GetPosition(child.Parent as Visual) - grip is not { } corner)
                return;
            Canvas.SetLeft(child, Math.Max(area.Left, Math.Min(corner.X, area.Right - child.Bounds.Width)));
            Canvas.SetTop(child, Math.Max(area.Top, Math.Min(corner.Y, area.Bottom - child.Bounds.Height)));
            onMove?.Invoke();
        };
        child.PointerCaptureLost += (_, _) =>
        {
            grip = null;
            onEnd?.Invoke();
        };
    }
}
