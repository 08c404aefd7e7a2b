using proto.user_list_room;

namespace Mochuan.Practice.Game;

/// <summary>Who is in a room. It holds only its two players, who are listed but do not count as watchers.</summary>
sealed class WatcherServer(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        var watchers = new WatcherServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_ROOM_USER_LIST_SVR);
        server.On<FetchRoomUserListRequest, FetchRoomUserListResponse>(MessageID.FETCH_ROOM_USER_LIST, watchers.List);
        server.On<FetchRoomUserCountRequest, FetchRoomUserCountResponse>(MessageID.FETCH_ROOM_USER_COUNT, Count);
    }

    FetchRoomUserListResponse List(Session from, FetchRoomUserListRequest request)
    {
        var people = People(request.room_key).ToList();
        var list = new FetchRoomUserListResponse { result = 0, room_key = request.room_key, total_user_cnt = people.Count };
        list.user_list.AddRange(people.Select(account => new UserListItem
        {
            uid = account.Uid,
            nickname = account.Nickname,
            globalname = account.GlobalName,
            grade = account.Grade,
            country = Account.HomeCountry,
            avatarid = account.Avatar,
        }));
        return list;
    }

    static FetchRoomUserCountResponse Count(Session from, FetchRoomUserCountRequest request) =>
        new() { result = 0, room_key = request.room_key, total_user_cnt = 0 };

    IEnumerable<Account> People(Common.RoomKey? key) => practice.Games.Rooms
        .Where(room => room.Key.room_id == key?.room_id)
        .SelectMany(room => room.Seats)
        .Where(seat => !seat.IsOffline)
        .Select(seat => seat.Account);
}
