using proto.broadcast;
using proto.broadcast_svr_mgr;

namespace Mochuan.Practice.HomePage;

/// <summary>The games to look at: those that the house shows right now, and those played here, newest first.</summary>
public sealed class LiveListServer(AccountStore accounts, HouseShow show) : IFeatureServer
{
    const int HotGames = 3;
    const int BroadcastRoom = 2;
    const int Opening = 1, MiddleGame = 2, Endgame = 3, IsOver = 4;

    public int ServerType => Servers.BROADCAST_SVR_MGR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((BroadCastSvrMgrMessageID)messageId)
        {
            case BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST when NetMessage.DecodeProto<GetHomeRoomListRequest>(body.Span) is { } request:
                // Hot games lead the page and are left out of the list below them.
                var shown = show.At(DateTime.UtcNow).OrderBy(game => game.IsOver).ThenByDescending(game => game.Game.BoardSize).Select(Describe).ToList();
                var played = Played().Where(game => !IsOfHouse(game)).Select(Describe);
                from.Send(ServerType, messageId, new GetHomeRoomListResponse
                {
                    result = 0,
                    fetch_room_result = List(0, request.start_index, request.count, shown.Skip(HotGames).Concat(played)),
                    pop_room_result = List(0, 0, HotGames, shown.Take(HotGames)),
                });
                break;
            case BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE when NetMessage.DecodeProto<GetRoomListByTypeRequest>(body.Span)
                is { fetch_room_info: { } asked }:
                from.Send(ServerType, messageId, new GetRoomListByTypeResponse
                {
                    result = 0,
                    fetch_room_result = List(asked.room_type, asked.start_index, asked.count, Played().Select(Describe)),
                });
                break;
        }
    }

    IEnumerable<PlayedGame> Played() => accounts.Games.Reverse();

    bool IsOfHouse(PlayedGame game) => accounts.ByUid(game.Black)?.IsHouse == true && accounts.ByUid(game.White)?.IsHouse == true;

    static FetchRoomResult List(int? kind, int? start, int? count, IEnumerable<RoomBriefInfo> games)
    {
        var all = games.ToList();
        var first = Math.Clamp(start ?? 0, 0, all.Count);
        var rows = all.Skip(first).Take(Math.Clamp(count ?? 0, 0, 50)).ToList();
        var list = new FetchRoomResult { start_index = first, count = rows.Count, total_count = all.Count, room_type = kind };
        list.sort_rooms.AddRange(rows.Select((game, index) => new SortedRoomBriefInfo
        {
            order = first + index,
            room_info = game,
            broadcast_svr_info = new BroadCastSvrInfo { server_type = Servers.BROADCAST_SVR, server_id = 1 },
        }));
        return list;
    }

    RoomBriefInfo Describe(ShownGame shown)
    {
        var room = Describe(shown.Game, room: 1 + shown.Board, created: new DateTimeOffset(shown.Begins).ToUnixTimeSeconds());
        if (shown.IsOver)
            return room;
        room.state = (shown.Moves / (double)shown.Game.MoveCount) switch { < .2 => Opening, < .7 => MiddleGame, _ => Endgame };
        room.result = null;
        room.black_winrate = (int)Math.Round(shown.BlackChances * 100) * 100;
        room.move_num = shown.Moves;
        room.board = shown.Position;
        room.next_move_color = (int)shown.ToMove;
        return room;
    }

    RoomBriefInfo Describe(PlayedGame game) => Describe(game, room: (int)(game.Id % int.MaxValue), created: game.Id);

    RoomBriefInfo Describe(PlayedGame game, int room, long created)
    {
        var key = new proto.game.RoomKey { server_type = GameServer.Type, server_id = GameServer.Id, room_id = room, create_time = created };
        return new RoomBriefInfo
        {
            room_key = key,
            game_users = { Player(game.White, StoneColor.SC_WHITE), Player(game.Black, StoneColor.SC_BLACK) },
            rule = new GameRule { boardsize = game.BoardSize },
            state = IsOver,
            result = new GameResult { winner = game.Winner, reason = game.Reason, points = game.Points },
            create_time = created,
            room_type = BroadcastRoom,
            room_show_config = new RoomShowConfig { room_key = key, title = game.Title, game_type = game.PlayingType },
            ob_count = 0,
            chess_id = (ulong)game.Id,
            move_num = game.MoveCount,
            board = game.Position,
        };
    }

    UserInfo Player(long uid, StoneColor side)
    {
        var account = accounts.ByUid(uid);
        return new UserInfo
        {
            uid = (int)uid,
            nick = account?.Nickname,
            global_nick = account?.GlobalName,
            grade = account?.Grade,
            stone_color = (int)side,
            country = Account.HomeCountry,
        };
    }
}
