using Avalonia.Headless;
using Avalonia.Input;

namespace Mochuan.Tests;

static class Keys
{
    /// <summary>Presses a key and lets it go.</summary>
    public static void Press(this Window window, PhysicalKey key)
    {
        window.KeyPressQwerty(key, RawInputModifiers.None);
        window.KeyReleaseQwerty(key, RawInputModifiers.None);
    }
}
