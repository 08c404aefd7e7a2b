using System.Diagnostics;
using System.Reflection;
using Avalonia;
using Avalonia.Headless;
using Avalonia.Input;

namespace Mochuan.Tests;

/// <summary>Clicks in a window. A test is quicker than any person, so two single clicks never land on the very same spot.</summary>
sealed class Hand(Window window)
{
    static readonly Vector Aside = new(5, 0);

    Point? last;

    /// <summary>The toolkit stamps input with real time, by which a busy machine would turn a double click into two single ones.</summary>
    Stopwatch InputClock => (Stopwatch)window.PlatformImpl!.GetType()
        .GetField("_st", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(window.PlatformImpl)!;

    public void Click(Point point)
    {
        InputClock.Stop();
        last = last is { } former && Point.Distance(former, point) < Aside.Length ? former + Aside : point;
        ClickAgain();
    }

    public void Drag(Point from, Point to)
    {
        window.MouseDown(from, MouseButton.Left);
        window.MouseMove(to, RawInputModifiers.LeftMouseButton);
        window.MouseUp(to, MouseButton.Left);
        last = to;
    }

    /// <summary>Makes a double click of the last one.</summary>
    public void ClickAgain()
    {
        window.MouseDown(last!.Value, MouseButton.Left);
        window.MouseUp(last.Value, MouseButton.Left);
    }
}
