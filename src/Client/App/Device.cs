using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;

namespace Mochuan.Client.App;

/// <summary>What reports say about the machine.</summary>
public static class Device
{
    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static long MemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    /// <summary>In pixels; 0 x 0 where there is no screen.</summary>
    public static PixelSize Screen => TopLevel.GetTopLevel(AppUIManager.Inst.Stage)?.Screens?.Primary?.Bounds.Size ?? default;

    /// <summary>How full the battery is, 0 to 1; null on a machine without one, or where the system does not tell.</summary>
    public static (double Level, bool IsCharging)? Battery
    {
        get
        {
            const string folder = "/sys/class/power_supply/BAT0";
            return File.Exists(folder + "/capacity") && int.TryParse(File.ReadAllText(folder + "/capacity"), out var percent)
                ? (percent / 100.0, File.ReadAllText(folder + "/status").StartsWith("Charging", StringComparison.Ordinal))
                : null;
        }
    }
}
