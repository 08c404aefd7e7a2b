namespace Mochuan.Online.Net;

/// <summary>What the older screens of games hear on the bus.</summary>
public enum LiveCommandEvent
{
    /// <summary>The transit server was reached or lost, with its <see cref="NetConnection.ConnectStatus"/>.</summary>
    NetworkChangeRsp = 35,
}
