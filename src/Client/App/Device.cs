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
}
