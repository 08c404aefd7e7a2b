namespace Mochuan.Client.Features.Chat;

/// <summary>Whom the user follows, as the servers have last told of each player. Lists and profiles read it here.</summary>
public sealed class Follows : WatchedSingleton<Follows>
{
    readonly Dictionary<long, bool> known = [];

    public bool this[long? uid] => known.GetValueOrDefault(uid ?? 0);

    /// <summary>Takes what a list or a profile has just said.</summary>
    public void Learn(long? uid, bool isFollowed) => known[uid ?? 0] = isFollowed;

    /// <summary>The user has followed somebody, or no longer does.</summary>
    public void Change(long uid, bool isFollowed)
    {
        Learn(uid, isFollowed);
        TellChange();
    }
}
