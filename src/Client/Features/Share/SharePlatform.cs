namespace Mochuan.Client.Features.Share;

/// <summary>Where something is shared to: a chat or the public space of one of the two messaging apps.</summary>
public enum SharePlatform
{
    /// <summary>No target.</summary>
    CHAT,
    YP,
    YPZone,
    PL,
    PLZone,
}
