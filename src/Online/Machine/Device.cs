using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Mochuan.Online;

/// <summary>What reports say about the machine.</summary>
public static class Device
{
    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static long MemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    /// <summary>The fields with which every report about a login begins.</summary>
    public static Dictionary<string, object?> ReportFields() => new()
    {
        ["client_type"] = CorvinCommon.GetClientType,
        ["client_version"] = UtilityTools.CurVersion,
        ["channel_id"] = $"{UtilityTools.CurChannelId}",
        ["device_model"] = Model,
        ["operating_system"] = OperatingSystem,
        ["system_memory_size"] = MemoryMegabytes,
        ["screen_width"] = IShell.Inst.Screen.Width,
        ["screen_height"] = IShell.Inst.Screen.Height,
    };

    /// <summary>A modem is connected, and no other network leads out.</summary>
    public static bool IsOnMobileData
    {
        get
        {
            var networks = NetworkInterface.GetAllNetworkInterfaces();
            return networks.Any(network => IsModem(network) && network.GetIPProperties().UnicastAddresses.Count > 0)
                && !networks.Any(network => !IsModem(network) && network.GetIPProperties().GatewayAddresses.Count > 0);

            // Linux tells modems only by their names.
            static bool IsModem(NetworkInterface network) =>
                network.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2
                || network.Name.StartsWith("ww", StringComparison.Ordinal);
        }
    }

    /// <summary>How full the battery is, 0 to 1; null on a machine without one, or where the system does not tell.</summary>
    public static (double Level, bool IsCharging)? Battery
    {
        get
        {
            const string folder = "/sys/class/power_supply/BAT0";
            try
            {
                return File.Exists(folder + "/capacity") && Numbers.Read<int>(File.ReadAllText(folder + "/capacity")) is { } percent
                    ? (percent / 100.0, File.ReadAllText(folder + "/status").StartsWith("Charging", StringComparison.Ordinal))
                    : null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The files of a battery that was taken out are there, but cannot be read.
                return null;
            }
        }
    }
}
