using proto.friends;

namespace Mochuan.Practice.People;

/// <summary>Where a user is now; the room is that of a player or a watcher.</summary>
public sealed record Presence(UserStateType State, Common.RoomKey? Room = null)
{
    public static Presence Of(PracticeContext practice, Account account)
    {
        if (practice.Games.Find(account.Uid) is { IsRunning: true } game && practice.Broadcasts.Of(game) is { } played)
            return new(UserStateType.UserStateTypeInGame, played.Key.TransferRoomKey());
        if (practice.Broadcasts.WatchedBy(account.Uid) is { } watched)
            return new(UserStateType.UserStateTypeWatchGame, watched.Key.TransferRoomKey());
        return new(practice.IsThere(account) ? UserStateType.UserStateTypeOnline : UserStateType.UserStateTypeOffline);
    }
}
