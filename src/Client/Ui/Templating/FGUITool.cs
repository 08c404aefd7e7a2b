using Avalonia;
using Avalonia.Controls;

namespace Mochuan.Client.Ui;

/// <summary>Small things done to a template's child by its name. A child that is missing is logged, and the caller goes on.</summary>
public static class FGUITool
{
    /// <summary>Shown again, the child follows the template's pages as before: a value set in code would beat them for good.</summary>
    public static void SetGObjectVisble(this Template template, string name, bool isVisible)
    {
        var child = template.Child<Control>(name);
        if (isVisible)
            child.ClearValue(Visual.IsVisibleProperty);
        else
            child.IsVisible = false;
    }

    /// <summary>Shows the text as it is: a name, a figure, or words that are translated already. Some translations end in a blank that only tells them apart.</summary>
    public static void Say(this Template template, string name, string? text) => template.Child<TextBlock>(name).Text = text?.TrimEnd();

    /// <summary>Shows the text in the interface language.</summary>
    public static void SetGTextFieldText(this Template template, string name, string text) => template.Say(name, StrUtil.GetStr(text));

    /// <summary>Draws the eye to a border, by stamping it like a seal.</summary>
    public static void Stamp(this Template template, string name)
    {
        var classes = template.Child<Border>(name).Classes;
        classes.Remove("stamped");
        classes.Add("stamped");
    }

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
