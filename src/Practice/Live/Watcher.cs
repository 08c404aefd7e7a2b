using proto.game;

namespace Mochuan.Practice.Live;

/// <summary>Somebody who watches a live room.</summary>
/// <param name="Key">As the client named the room. It takes only frames with this very key.</param>
public sealed record Watcher(Session Session, RoomKey Key)
{
    /// <summary>The service's time of the latest heartbeat.</summary>
    public double LastHeard { get; set; }
}
