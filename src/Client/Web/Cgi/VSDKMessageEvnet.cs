namespace Mochuan.Client.Web;

/// <summary>The events of the bus under which <see cref="VSDKService"/> hands replies on.</summary>
public enum VSDKMessageEvnet
{
    /// <summary>With a <see cref="MsgCGIChessPlayerInfo"/>.</summary>
    OnVSDKCGIQeruyChessPlayerInfo = 273,
}
