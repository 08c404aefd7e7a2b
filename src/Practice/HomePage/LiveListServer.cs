/*
 * Lists games for the client to look at, both those on show now and those already played.
 * ForHomePage splits the shown games into hot ones and the rest, and puts the played games after
 * the rest; ByType gives the played games alone. Both turn games into room descriptions with
 * Describe and cut out the wanted rows with List. A game on show is first described as if
 * finished, and then the fields that differ are overwritten.
 */
using proto.broadcast;
using proto.broadcast_svr_mgr;

namespace Mochuan.Practice.HomePage;

/// <summary>The games to look at: those that the house shows right now, and those played here, newest first.</summary>
sealed class LiveListServer(PracticeContext practice)
{
    const int HotGames = 3, FinishedGames = 200;
    const int BroadcastRoom = 2;
    /// <summary>
    /// The values of room.state; the first three are set by how much of the game has been shown.
    /// </summary>
    const int Opening = 1, MiddleGame = 2, Endgame = 3, IsOver = 4;

    public static void AddTo(PracticeContext practice)
    {
        var lists = new LiveListServer(practice);
        var server = practice.Gateway.Server(Servers.BROADCAST_SVR_MGR);
        server.On<GetHomeRoomListRequest, GetHomeRoomListResponse>(BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST, lists.ForHomePage);
        server.On<GetRoomListByTypeRequest, GetRoomListByTypeResponse>(BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE, lists.ByType);
    }

    /// <summary>Hot games lead the page and are left out of the list below them.</summary>
    GetHomeRoomListResponse ForHomePage(Session from, GetHomeRoomListRequest request)
    {
        // False sorts before true, so running games come first, and larger boards lead within each
        // group. The list is made once because the hot games and the remainder are cut from it and
        // must not overlap.
        var shown = practice.Exhibitions.At(practice.Now)
            .OrderBy(game => game.IsOver).ThenByDescending(game => game.Game.BoardSize).Select(Describe).ToList();
        // Games with the house on both sides are left out here; ByType keeps them.
        var played = Played().Where(game => !IsOfHouse(game)).Select(Describe);
        return new()
        {
            result = 0,
            fetch_room_result = List(0, request.start_index, request.count, shown.Skip(HotGames).Concat(played)),
            pop_room_result = List(0, 0, HotGames, shown.Take(HotGames)),
        };
    }

    GetRoomListByTypeResponse ByType(Session from, GetRoomListByTypeRequest request)
    {
        // Without fetch_room_info the count becomes 0, so the reply has no rows but still gives
        // the total. The room type is handed back as it came and does not change which games are
        // listed.
        var asked = request.fetch_room_info;
        return new() { result = 0, fetch_room_result = List(asked?.room_type, asked?.start_index, asked?.count, Played().Select(Describe)) };
    }

    List<PlayedGame> Played() => practice.PlayedGames.Latest(FinishedGames);

    /// <summary>
    /// Both players must be of the house. An unknown account compares as false, so its game stays
    /// in the list.
    /// </summary>
    bool IsOfHouse(PlayedGame game) =>
        practice.Accounts.ByUid(game.Black)?.IsHouse == true && practice.Accounts.ByUid(game.White)?.IsHouse == true;

    /// <summary>
    /// Cuts one page out of the games, at most 50 rows. Of 120 games, start 100 and count 50 give
    /// the 20 rows numbered 100 to 119, with a total of 120. A start of 300 is pulled back to 120
    /// and gives no rows; missing or negative numbers count as 0.
    /// </summary>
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
        // Numbered from 1 by its board and dated by the start of the show, not by the game's id as
        // a played game is.
        var room = Describe(shown.Game, room: 1 + shown.Board, created: shown.Begins.ToUnixTimeSeconds());
        if (shown.IsOver)
            return room;
        // The share of moves shown decides the state. In a game of 200 moves, 39 is still the
        // opening, 40 begins the middle game and 140 the endgame.
        room.state = (shown.Moves / (double)shown.Game.MoveCount) switch { < .2 => Opening, < .7 => MiddleGame, _ => Endgame };
        // Cleared because the description of the finished game already holds the winner, which
        // must not be given away during the show.
        room.result = null;
        // Rounded to a whole percent and sent in hundredths of a percent: .537 becomes 54 and then
        // 5400.
        room.black_winrate = (int)Math.Round(shown.BlackChances * 100) * 100;
        room.move_num = shown.Moves;
        room.board = shown.Position;
        room.next_move_color = (int)shown.ToMove;
        return room;
    }

    /// <summary>
    /// The id is a long and the room number an int, so the remainder is taken: 2147483650 gives
    /// room 3. The full id goes into create_time, which keeps apart games whose room numbers
    /// coincide.
    /// </summary>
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

    /// <summary>
    /// For an account that is not found, the uid and colour are still sent, while name, grade and
    /// picture stay null.
    /// </summary>
    UserInfo Player(long uid, StoneColor side)
    {
        var account = practice.Accounts.ByUid(uid);
        return new UserInfo
        {
            uid = (int)uid,
            nick = account?.Nickname,
            global_nick = account?.GlobalName,
            grade = account?.Grade,
            stone_color = (int)side,
            country = Account.HomeCountry,
            head_url = account is null ? null : practice.Web.Address + account.AvatarPath,
        };
    }
}
