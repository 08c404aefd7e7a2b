using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Mochuan.Rules;

/// <summary>What the user has told the operating system. The runtime knows no cultures here, so each system is asked in its own way.</summary>
public static class SystemSettings
{
    const uint GetClientAreaAnimation = 0x1042;

    /// <summary>The name of the system's language; empty where it is not told.</summary>
    public static string Locale()
    {
        if (OperatingSystem.IsWindows())
        {
            var name = new char[85];
            return new string(name, 0, Math.Max(0, LCIDToLocaleName(GetUserDefaultUILanguage(), name, name.Length, 0) - 1));
        }
        // The first of a list such as ("ja-JP", en).
        if (OperatingSystem.IsMacOS())
            return Ask("defaults", "read -g AppleLanguages").Split(',')[0].Trim('(', ')', '"', ' ', '\n');
        return new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value)) ?? "";
    }

    /// <summary>May wait for another program: not for the window's thread.</summary>
    public static bool ReducesMotion() =>
        OperatingSystem.IsWindows() ? SystemParametersInfoW(GetClientAreaAnimation, 0, out var animates, 0) != 0 && animates == 0
        : OperatingSystem.IsMacOS() ? Ask("defaults", "read com.apple.universalaccess reduceMotion") == "1"
        : Ask("gsettings", "get org.gnome.desktop.interface enable-animations") == "false";

    /// <summary>What a program prints; empty where there is no such program.</summary>
    static string Ask(string program, string arguments)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true });
            return process?.StandardOutput.ReadToEnd().Trim() ?? "";
        }
        catch (Win32Exception)
        {
            return "";
        }
    }

    [DllImport("kernel32")]
    static extern ushort GetUserDefaultUILanguage();

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    static extern int LCIDToLocaleName(uint locale, [Out] char[] name, int length, uint flags);

    [DllImport("user32")]
    static extern int SystemParametersInfoW(uint action, uint parameter, out int value, uint flags);
}
