using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;

namespace Mochuan.Tests;

/// <summary>Clicks in a window. A test is quicker than any person, so two single clicks never land on the very same spot.</summary>
sealed class Hand(Window window)
{
    static readonly Vector Aside = new(5, 0);

    Point? last;

    public void Click(Point point)
    {
        last = last is { } former && Point.Distance(former, point) < Aside.Length ? former + Aside : point;
        ClickAgain();
    }

    /// <summary>Makes a double click of the last one.</summary>
    public void ClickAgain()
    {
        window.MouseDown(last!.Value, MouseButton.Left);
        window.MouseUp(last.Value, MouseButton.Left);
    }
}
