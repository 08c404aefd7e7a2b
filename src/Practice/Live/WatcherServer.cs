using proto.user_list_room;

namespace Mochuan.Practice.Live;

/// <summary>Who is in a room. Its players are listed first, but do not count as watchers.</summary>
sealed class WatcherServer(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        var watchers = new WatcherServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_ROOM_USER_LIST_SVR);
        server.On<FetchRoomUserListRequest, FetchRoomUserListResponse>(MessageID.FETCH_ROOM_USER_LIST, watchers.List);
        server.On<FetchRoomUserCountRequest, FetchRoomUserCountResponse>(MessageID.FETCH_ROOM_USER_COUNT, watchers.Count);
    }

    FetchRoomUserListResponse List(Session from, FetchRoomUserListRequest request)
    {
        var people = practice.Broadcasts.Find(request.room_key) is { } room
            ? room.Players.Union(room.Watchers.Select(watcher => practice.Accounts[watcher.Session.Uid])).ToList()
            : [];
        var list = new FetchRoomUserListResponse { result = 0, room_key = request.room_key, total_user_cnt = people.Count };
        list.user_list.AddRange(people.Select(account => new UserListItem
        {
            uid = account.Uid,
            nickname = account.Nickname,
            globalname = account.GlobalName,
            grade = account.Grade,
            fly_cutter_grade = practice.FlyCutterRecords[account.Uid].Grade,
            country = account.Country,
            member_type = (int)practice.Memberships.MemberType(account.Uid),
            avatarid = account.Avatar,
            avatar_md5 = $"{account.AvatarVersion}",
        }));
        return list;
    }

    FetchRoomUserCountResponse Count(Session from, FetchRoomUserCountRequest request) =>
        new() { result = 0, room_key = request.room_key, total_user_cnt = practice.Broadcasts.Find(request.room_key)?.Watchers.Count ?? 0 };
}
