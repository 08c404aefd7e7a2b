using proto.broadcast;
using proto.broadcast_svr_mgr;

namespace Mochuan.Practice.HomePage;

/// <summary>The list of games to look at: those played here, newest first.</summary>
public sealed class LiveListServer(AccountStore accounts) : IFeatureServer
{
    const int HotGames = 4;
    const int LiveRoomServer = 30017;
    const int BroadcastRoom = 2, GameIsOver = 4;
    const int HomeCountry = 86;
    const int EvenChances = 5000;

    public int ServerType => 30016;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((BroadCastSvrMgrMessageID)messageId)
        {
            case BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST when NetMessage.DecodeProto<GetHomeRoomListRequest>(body.Span) is { } request:
                // Hot games lead the page and are left out of the list below them.
                from.Send(ServerType, messageId, new GetHomeRoomListResponse
                {
                    result = 0,
                    fetch_room_result = List(0, request.start_index, request.count, accounts.Games.Reverse().Skip(HotGames)),
                    pop_room_result = List(0, 0, HotGames, accounts.Games.Reverse().Take(HotGames)),
                });
                break;
            case BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE when NetMessage.DecodeProto<GetRoomListByTypeRequest>(body.Span)?.fetch_room_info is { } asked:
                from.Send(ServerType, messageId, new GetRoomListByTypeResponse
                {
                    result = 0,
                    fetch_room_result = List(asked.room_type, asked.start_index, asked.count, accounts.Games.Reverse()),
                });
                break;
        }
    }

    FetchRoomResult List(int? kind, int? start, int? count, IEnumerable<PlayedGame> games)
    {
        var all = games.ToList();
        var first = Math.Clamp(start ?? 0, 0, all.Count);
        var rows = all.Skip(first).Take(Math.Clamp(count ?? 0, 0, 50)).ToList();
        var list = new FetchRoomResult { start_index = first, count = rows.Count, total_count = all.Count, room_type = kind };
        list.sort_rooms.AddRange(rows.Select((game, index) => new SortedRoomBriefInfo
        {
            order = first + index,
            room_info = Describe(game),
            broadcast_svr_info = new BroadCastSvrInfo { server_type = LiveRoomServer, server_id = 1 },
        }));
        return list;
    }

    RoomBriefInfo Describe(PlayedGame game)
    {
        var key = new proto.game.RoomKey { server_type = GameServer.Type, server_id = GameServer.Id, room_id = (int)(game.Id % int.MaxValue), create_time = game.Id };
        return new RoomBriefInfo
        {
            room_key = key,
            game_users = { Player(game.White, StoneColor.SC_WHITE), Player(game.Black, StoneColor.SC_BLACK) },
            rule = new GameRule { boardsize = game.BoardSize },
            state = GameIsOver,
            result = new GameResult { winner = game.Winner, reason = game.Reason, points = game.Points },
            create_time = new DateTimeOffset(game.Started).ToUnixTimeSeconds(),
            room_type = BroadcastRoom,
            room_show_config = new RoomShowConfig { room_key = key, title = game.Title, game_type = game.PlayingType },
            ob_count = 0,
            chess_id = (ulong)game.Id,
            black_winrate = EvenChances,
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
            country = HomeCountry,
        };
    }
}
