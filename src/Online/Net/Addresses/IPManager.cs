using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Mochuan.Online.Net;

/// <summary>The device's own address.</summary>
public static class IPManager
{
    public enum ADDRESSFAM
    {
        IPv4,
        IPv6,
    }

    /// <summary>The last one that the system lists, loopback included. Empty for none; null where the system has no IPv6.</summary>
    public static string? GetIP(ADDRESSFAM family)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;
        var wanted = family == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces()
            .SelectMany(adapter => adapter.GetIPProperties().UnicastAddresses)
            .LastOrDefault(entry => entry.Address.AddressFamily == wanted)?.Address.ToString() ?? "";
    }
}
