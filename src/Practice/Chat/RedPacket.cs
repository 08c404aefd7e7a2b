namespace Mochuan.Practice.Chat;

/// <summary>Coins that a user has put out for others to grab.</summary>
/// <param name="Room">0 for the hall.</param>
sealed record RedPacket(long Sender, int Room, bool IsEven, long Amount, int Count, string Greeting, DateTimeOffset Time)
{
    public long Id { get; init; }

    /// <summary>Its time is up, and what was left has gone back to the sender.</summary>
    public bool IsExpired { get; init; }
}
