namespace Mochuan.Client.Features.Chat;

/// <summary>Who speaks in a chat.</summary>
/// <param name="szNick">The name as it is, not as tagged text.</param>
/// <param name="dwUid">0 for the service.</param>
public sealed record ChatPlayerInfo(string szNick, long dwUid = 0)
{
    /// <summary>Addresses of the pictures before the name.</summary>
    public IReadOnlyList<string> Badges { get; init; } = [];
}
