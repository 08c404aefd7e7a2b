using System.Reflection;
using Avalonia;
using Avalonia.Input;

namespace Mochuan.Tests.Endurance;

/// <summary>The toolkit's test input without the frames that it draws before and after each event, which take most of a click's time.</summary>
static class QuickMouse
{
    public static void Click(Window window, Point point)
    {
        Send(window, "MouseDown", point, MouseButton.Left, RawInputModifiers.None);
        Send(window, "MouseUp", point, MouseButton.Left, RawInputModifiers.None);
    }

    static void Send(Window window, string method, params object[] arguments) =>
        window.PlatformImpl!.GetType().GetInterface("IHeadlessWindow")!.GetMethod(method)!
            .Invoke(window.PlatformImpl, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
}
