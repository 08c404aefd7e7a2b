using proto.user_list_room;

namespace Mochuan.Practice.Game;

/// <summary>Who is in a room. Nobody watches games here: these are the players.</summary>
public sealed class WatcherServer(GameServer games) : IFeatureServer
{
    public int ServerType => Servers.SVR_TYPE_ROOM_USER_LIST_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((MessageID)messageId)
        {
            case MessageID.FETCH_ROOM_USER_LIST when NetMessage.DecodeProto<FetchRoomUserListRequest>(body.Span) is { } asked:
                var people = People(asked.room_key).ToList();
                var list = new FetchRoomUserListResponse { result = 0, room_key = asked.room_key, total_user_cnt = people.Count };
                list.user_list.AddRange(people.Select(account => new UserListItem
                {
                    uid = account.Uid,
                    nickname = account.Nickname,
                    globalname = account.GlobalName,
                    grade = account.Grade,
                    country = Account.HomeCountry,
                    avatarid = account.Avatar,
                }));
                from.Send(ServerType, messageId, list);
                break;
            case MessageID.FETCH_ROOM_USER_COUNT when NetMessage.DecodeProto<FetchRoomUserCountRequest>(body.Span) is { } asked:
                var count = People(asked.room_key).Count();
                from.Send(ServerType, messageId, new FetchRoomUserCountResponse { result = 0, room_key = asked.room_key, total_user_cnt = count });
                break;
        }
    }

    IEnumerable<Account> People(Common.RoomKey? key) => games.Rooms
        .Where(room => room.Key.room_id == key?.room_id)
        .SelectMany(room => room.Seats)
        .Where(seat => !seat.IsOffline)
        .Select(seat => seat.Account);
}
