namespace Mochuan.Online.Net;

/// <summary>The states of the gateway channel.</summary>
public enum ChannelStatus
{
    Idel,

    /// <summary>The TCP connection is on its way.</summary>
    ConnectingLink,

    /// <summary>The gateway has been asked to let the user in.</summary>
    ConnectingChannel,

    Connected,
    Disconnected,

    /// <summary>Thrown out: nothing reconnects until the user signs in again.</summary>
    IsDisable,
}
