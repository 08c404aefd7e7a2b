using proto.challenge_mgr;
using static proto.challenge_mgr.ChallengeMgrMessageID;
using RoomKey = Common.RoomKey;

namespace Mochuan.Practice.Live;

/// <summary>The arena's manager: takes registrations, and tells everybody in the arena how things stand.</summary>
sealed class ArenaServer(PracticeContext practice)
{
    const int Refused = 1, GiveUp = 1;

    readonly MessageServer server = practice.Gateway.Server(Servers.CHALLENGE_MGR);
    readonly ChallengeArena arena = new(practice);
    readonly ArenaBroadcast room = practice.Broadcasts.Arena;

    /// <summary>They leave with their connection.</summary>
    readonly HashSet<long> listReaders = [];

    /// <summary>The challengers as the readers of the list know them.</summary>
    List<long> listed = [];

    RoomKey Key => room.Key.TransferRoomKey();

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("arena notices", "CREATE TABLE undisturbed (uid INTEGER PRIMARY KEY)");
        var manager = new ArenaServer(practice);
        var (server, arena) = (manager.server, manager.arena);
        server.On<NoDisturbRequest, NoDisturbResponse>(NO_DISTURB, manager.SetNotices);
        server.On(GET_CHALLENGE_ROOM_INFO, _ => new GetChallengeRoomInfoResponse
        {
            result = 0,
            room_key = manager.Key,
            room_ob_member = manager.room.Watchers.Count,
        });
        server.On<RegisterChallengeRequest, RegisterChallengeResponse>(REGISTER_CHALLENGE, manager.Register);
        server.On<UnregisterChallengeRequest, UnregisterChallengeResponse>(UNREGISTER_CHALLENGE, manager.Unregister);
        server.On<GetChallengeUserStateRequest, GetChallengeUserStateResponse>(GET_CHALLENGE_USER_STATE, manager.State);
        server.On(GET_REGISTER_COUNT, _ => new GetRegisterCountResponse { result = 0, count = arena.Lots.Count });
        server.On(GET_REGISTER_LIST, manager.List);
        server.On(UNSUB_REGISTER_LIST, manager.StopList);
        server.On(GET_NEXT_GAME_REMAIN_TIME, _ => new GetNextGameRemainTimeResponse
        {
            result = 0,
            remain_time_s = arena.SecondsToNextGame,
            total_wait_time_s = ChallengeArena.SecondsToRegister,
        });
        server.On(GET_SELECTED_PROBABILITY, from => new GetSelectedProbabilityResponse { result = 0, probability = arena.ChanceOf(from.Uid) });
        arena.Changed += manager.TellChange;
        arena.GameBegan += manager.Announce;
        arena.GameEnded += manager.SendPlayersBack;
        practice.Gateway.Left += session => manager.StopList(session);
    }

    NoDisturbResponse SetNotices(Session from, NoDisturbRequest request)
    {
        if (request.allow_notify == true)
            practice.Database.Run($"DELETE FROM undisturbed WHERE uid = {from.Uid}");
        else
            practice.Database.Run($"INSERT OR IGNORE INTO undisturbed VALUES ({from.Uid})");
        return new() { result = 0 };
    }

    RegisterChallengeResponse Register(Session from, RegisterChallengeRequest request) => IsArena(request.room_key) && arena.Register(from.Uid)
        ? new() { result = 0 }
        : new() { result = Refused, result_desc = practice.Translate(from.Uid, "现在不能报名") };

    UnregisterChallengeResponse Unregister(Session from, UnregisterChallengeRequest request)
    {
        var isDone = request.type == GiveUp ? arena.GiveUp(from.Uid) : arena.Withdraw(from.Uid);
        return new() { result = isDone ? 0 : Refused, type = request.type, room_key = request.room_key };
    }

    GetChallengeUserStateResponse State(Session from, GetChallengeUserStateRequest request) =>
        new() { result = 0, state = (int)(IsArena(request.room_key) ? arena.StateOf(from.Uid) : CHALLENGE_USER_STATE.CHALLENGE_OVER) };

    GetRegisterListResponse List(Session from)
    {
        listReaders.Add(from.Uid);
        var list = new GetRegisterListResponse { result = 0, room_key = Key };
        list.user_list.AddRange(arena.Lots.Keys.Select(Describe));
        return list;
    }

    UnsubRegisterListResponse StopList(Session from)
    {
        listReaders.Remove(from.Uid);
        return new() { result = 0 };
    }

    /// <summary>The room of a stored arena game is not the arena.</summary>
    bool IsArena(RoomKey? key) => key is not null && room.IsNamedBy(key.TransferRoomKey());

    void TellChange()
    {
        foreach (var uid in arena.People.Union(listed))
        {
            server.Push(uid, CHALLENGE_USER_STATE_NOTIFY, new ChallengeUserStateNotify { uid = uid, state = (int)arena.StateOf(uid), room_key = Key });
            server.Push(uid, REGISTER_COUNT_NOTIFY, new RegisterCountNotify { count = arena.Lots.Count, room_key = Key });
            server.Push(uid, SELECTED_PROBABILITY_NOTIFY, new SelectedProbabilityNotify { probability = arena.ChanceOf(uid), room_key = Key });
            server.Push(uid, NEXT_GAME_REMAIN_TIME_NOTIFY, new NextGameRemainTimeNotify
            {
                remain_time_s = arena.SecondsToNextGame,
                total_wait_time_s = ChallengeArena.SecondsToRegister,
                room_key = Key,
            });
        }
        foreach (var uid in listed.Union(arena.Lots.Keys))
        {
            var change = !arena.Lots.ContainsKey(uid) ? REGISTER_LIST_OPT.LIST_DEL
                : listed.Contains(uid) ? REGISTER_LIST_OPT.USER_INFO_CHANGE
                : REGISTER_LIST_OPT.LIST_ADD;
            var notice = new RegisterListNotify { opt = (int)change, user_info = Describe(uid), room_key = Key };
            foreach (var reader in listReaders)
                server.Push(reader, REGISTER_LIST_NOTIFY, notice);
        }
        listed = [.. arena.Lots.Keys];
    }

    void Announce(GameRoom game)
    {
        var undisturbed = practice.Database.Query($"SELECT uid FROM undisturbed", row => row.Long("uid"));
        foreach (var uid in practice.Gateway.Users.Except(undisturbed).Where(uid => game.SeatOf(uid) is null && room.WatcherOf(uid) is null))
            server.Push(uid, CHALLENGE_START_NOTIFY, new ChallengeStartNotify { room_key = Key });
    }

    /// <summary>They see no screen of the result on their way back.</summary>
    void SendPlayersBack(GameRoom game)
    {
        var winner = UIHelper.ResultText((int)game.Match.Outcome!.Winner);
        foreach (var seat in game.Seats)
        {
            server.Push(seat.Uid, CHALLENGE_END_NOTIFY, new ChallengeEndNotify { room_key = game.Key.TransferRoomKey() });
            if (game.Match.Outcome.Counts)
                seat.Session?.Toast(practice.Translate(seat.Uid, "对局结束:{0}", practice.Translate(seat.Uid, winner)));
        }
    }

    RegisterUserInfo Describe(long uid)
    {
        var account = practice.Accounts[uid];
        var (wins, losses) = practice.Database.Query(
            $"""
            SELECT sum(black = {uid} AND winner = 1 OR white = {uid} AND winner = 2) AS wins, count(*) AS games FROM games
            WHERE (black = {uid} OR white = {uid}) AND playing_type = {proto.game.PlayingType.E_PlayingType_Fly_Cutter_Challenge} AND winner > 0
            """,
            row => (row.Int("wins"), row.Int("games") - row.Int("wins"))).Single();
        return new()
        {
            uid = uid,
            nickname = account.Nickname,
            globalname = account.GlobalName,
            grade = account.Grade,
            fly_cutter_grade = practice.FlyCutterRecords[uid].Grade,
            country = account.Country,
            member_type = (int)practice.Memberships.MemberType(uid),
            avatar_id = account.Avatar,
            challenge_win_count = wins,
            challenge_loss_count = losses,
            state = (int)arena.StateOf(uid),
            score = arena.Lots.GetValueOrDefault(uid),
            probability = arena.ChanceOf(uid),
        };
    }
}
