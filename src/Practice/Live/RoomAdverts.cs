using home_page_svr;

namespace Mochuan.Practice.Live;

/// <summary>An advert over the chat of a room with commentary: once a day, and neither for members nor on an account's first day.</summary>
static class RoomAdverts
{
    const double SecondsBetweenLooks = 60;
    const int SecondsShown = 15;

    public static void AddTo(PracticeContext practice) => practice.Every(SecondsBetweenLooks, () =>
    {
        foreach (var uid in practice.Gateway.Users.ToList())
            if (practice.Broadcasts.WatchedBy(uid) is { Commentator: not null } room && !practice.Accounts[uid].IsInFirstDay(practice.Now)
                && practice.Memberships.Rank(uid) == MemberTier.None && practice.Counters.TryUse(uid, "adverts.live", 1))
                Show(practice, uid, room.WatcherOf(uid)!);
    });

    static void Show(PracticeContext practice, long uid, Watcher watcher)
    {
        var advert = new JsonObject
        {
            ["app_thumb"] = $"{practice.Web.Address}/pictures/coach.png?language={practice.Accounts[uid].Language.Code}",
            ["app_url"] = practice.Web.Address + Coach.CoachServer.Details,
            ["app_close_seconds"] = $"{SecondsShown}",
        };
        practice.Gateway.Server(Servers.SVR_TYPE_HomePageSvr).Push(uid, ClientMsgID.MIT_BROADCAST_MESSAGE_NOTIFY, new BroadcastNotify
        {
            broadcast_type = (int)BroadcastType.BROADCAST_TYPE_AD,
            room_key = watcher.Key.TransferRoomKey(),
            broadcast_data = advert.ToJsonString(),
        });
    }
}
