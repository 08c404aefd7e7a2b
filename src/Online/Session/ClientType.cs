namespace Mochuan.Online;

/// <summary>The service's numbers for the kinds of client.</summary>
public enum ClientType
{
    IOS = 13,
    PC = 32,
    Andorid = 64,
    Ipad = 65,
    Mac = 267,
}
