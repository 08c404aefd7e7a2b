namespace Mochuan.Rules;

/// <summary>The services whose addresses stand in the address table.</summary>
public enum ServiceType
{
    QGW_IP = 1,
    OLD_TRANSIT_IP = 2,
    OLD_CHAT_IP = 3,

    /// <summary>The base of web addresses.</summary>
    HTTP_HEADER = 4,
}
