namespace Mochuan.Online.Net;

/// <summary>Where one service is: a host name or an IPv4 address, or for the web service the base of its addresses.</summary>
public sealed record DynamicIPConfig(ServiceType ServerType, string IP, int Port);
