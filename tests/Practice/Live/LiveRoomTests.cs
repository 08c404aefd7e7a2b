/*
 * Follows live rooms from the side of a watcher: finding them in the home list, entering,
 * receiving frames and staying counted. A room is a numbered sequence of frames. Entering returns
 * those recorded so far, later ones are pushed with the next number, and a heartbeat answers with
 * the last number, so a gap can be seen by comparing them. The rooms come from users' games,
 * exhibitions replayed by the clock, and the arena, whose games go on without users. Tests of
 * replays set the clock or call CatchUp, which records whatever has fallen due.
 */
using Mochuan.Practice.Live;
using Mochuan.Practice.Tasks;
using proto.broadcast;
using proto.broadcast_svr;
using proto.broadcast_svr_mgr;
using proto.challenge_mgr;
using proto.game;
using proto.game_match;
using proto.user_list_room;
using static pos_judge_svr.POS_MSG_ID;
using static proto.broadcast_svr_mgr.BroadCastSvrMgrMessageID;
using static proto.game.GoGameMessageID;
using HeartBeatRequest = proto.broadcast_svr.HeartBeatRequest;
using HeartBeatResponse = proto.broadcast_svr.HeartBeatResponse;

namespace Mochuan.Tests.Practice;

public sealed class LiveRoomTests : IDisposable
{
    readonly PracticeService service = new();

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_users_game_is_listed_and_a_watcher_gets_its_frames_without_a_gap()
    {
        var (black, white) = service.BeginGame();
        var watcher = service.LogIn("丙丙");
        black.Move(2, 5);
        var listed = Home(watcher).fetch_room_result.sort_rooms[0].room_info;
        // The board is one string, row after row: the stone at x = 2, y = 5 is at 5 × 19 + 2 = 97,
        // and '1' is Black.
        Assert.Equal((1, '1'), (listed.move_num, listed.board[5 * 19 + 2]));
        // The time in the key must be set, positive and within 32 bits.
        Assert.InRange(listed.room_key.create_time!.Value, 1, int.MaxValue);

        // Frame 1 sets up the start and frame 2 is Black's move, made before the watcher came.
        Assert.Equal([(1, GC_START_SET_PIECE_NOTIFY), (2, GC_SET_PIECE_NOTIFY)], Enter(watcher, listed.room_key).Select(frame => (frame.seq, TypeOf(frame))));
        // The clock arrives beside the frames and takes no number; the next move is therefore 3.
        Assert.Equal((int)GC_GAME_COUNTDOWN_NOTIFY, watcher.Hear<EnvInfoNotify>(BroadCastSvrMessageID.ENV_INFO_NOTIFY).env_info.msg_id);
        // White has to take in Black's move before answering it.
        white.HearOpponent();
        white.Move(6, 3);
        var pushed = watcher.Hear<OperationNotify>(BroadCastSvrMessageID.OPERATION_NOTIFY).opt;
        Assert.Equal((3, 6), (pushed.seq, NetMessage.DecodeProto<SetPieceNotify>(pushed.data)!.x));

        white.CutLine();
        Assert.Equal(GC_OPPONENT_OFFLINE_NOTIFY, TypeOf(watcher.Hear<OperationNotify>(BroadCastSvrMessageID.OPERATION_NOTIFY).opt));
        // The notice that White is offline is a frame as well, so the room now stands at 4.
        Assert.Equal(4, Beat(watcher, listed.room_key));
    }

    [Fact]
    public void Watchers_are_counted_hear_the_players_chat_and_are_forgotten_when_silent()
    {
        var (black, _) = service.BeginGame();
        var watcher = service.LogIn("丙丙");
        // The same game has two keys: own is the one its players use, live the one that watchers
        // see in the list. The rest of the test mixes them on purpose.
        var (own, live) = (service.Context.Games.Rooms[0].Key, Home(watcher).fetch_room_result.sort_rooms[0].room_info.room_key);
        Enter(watcher, live);
        Assert.Equal(1, Count());
        // Count asks with the players' key and this request with the watchers' key; both must find
        // the same single watcher.
        Assert.Equal(1, black.Ask<GetOBCountRequest, GetOBCountResponse>(GET_OB_PLAYER_COUNT, new() { room_key = live }).ob_count);

        watcher.Ask<proto.chat.EnterRoomRequest, proto.chat.EnterRoomResponse>(proto.chat.BroadCastSvrMgrMessageID.ENTER_ROOM, new() { room_key = live });
        black.Ask<proto.chat.EnterRoomRequest, proto.chat.EnterRoomResponse>(proto.chat.BroadCastSvrMgrMessageID.ENTER_ROOM, new() { room_key = own });
        // Black writes under the players' key, and the watcher must hear it under the key he
        // entered with, or his client could not tell which room it belongs to.
        black.Say(proto.chat.BroadCastSvrMgrMessageID.SEND_MESSAGE, new proto.chat.SendMessageRequest { room_key = own, chat_info = new() { content = "你好" } });
        Assert.Equal(live.create_time, watcher.Hear<proto.chat.MessageNotify>(proto.chat.BroadCastSvrMgrMessageID.MESSAGE_NOTIFY).room_key.create_time);

        // Sixteen seconds without a heartbeat are enough to drop the watcher. A single one brings
        // him back, without entering again.
        service.Pass(16);
        Assert.Equal(0, Count());
        Beat(watcher, live);
        Assert.Equal(1, Count());
        // A watcher is in one room at a time: entering the next removes him from the first, whose
        // heartbeat then finds nothing.
        Enter(watcher, Home(watcher).fetch_room_result.sort_rooms[1].room_info.room_key);
        Assert.Null(Beat(watcher, live));
        Assert.Equal(0, Count());

        int? Count() => black.Ask<FetchRoomUserCountRequest, FetchRoomUserCountResponse>(
            proto.user_list_room.MessageID.FETCH_ROOM_USER_COUNT,
            new() { room_key = new() { svr_id = own.server_id, room_id = own.room_id, create_time = own.create_time } }).total_user_cnt;
    }

    [Fact]
    public void The_arena_fetches_no_challenger_out_of_a_problem_battle()
    {
        var (challenger, arena) = (service.LogIn("甲"), service.Context.Broadcasts.Arena.Key.TransferRoomKey());
        // Registering comes first, so the arena has a challenger to call while he is busy with the
        // problems.
        challenger.Ask<RegisterChallengeRequest, RegisterChallengeResponse>(ChallengeMgrMessageID.REGISTER_CHALLENGE, new() { room_key = arena });
        challenger.Ask<StartAutoMatchRequest, StartAutoMatchResponse>(
            GameMatchMessageID.GMS_START_AUTO_MATCH_REQUEST, new() { field_id = GameFields.RandomBattle });
        // Long enough for the battle to have begun; no game room may have been opened in the
        // meantime.
        service.Pass(20);
        Assert.NotNull(service.Context.Battles.RunningBattle(challenger.Uid));
        Assert.Empty(service.Context.Games.Rooms);
    }

    [Fact]
    public void Every_listed_room_can_be_entered_and_holds_the_moves_that_the_list_names()
    {
        var watcher = service.LogIn("甲");
        var finished = watcher.Ask<GetRoomListByTypeRequest, GetRoomListByTypeResponse>(
            GET_ROOM_LIST_BY_TYPE, new() { fetch_room_info = new() { room_type = 1, start_index = 1, count = 2 } });
        // Joins both lists, so that running and finished rooms go through the same checks.
        foreach (var room in Home(watcher).fetch_room_result.sort_rooms.Concat(finished.fetch_room_result.sort_rooms).Select(row => row.room_info))
        {
            var frames = Enter(watcher, room.room_key);
            // Numbers run from 1 without a gap. A frame without a number becomes 0 and fails.
            Assert.Equal(Enumerable.Range(1, frames.Count), frames.Select(frame => frame.seq ?? 0));
            // The next move may have fallen due since the list was made.
            Assert.InRange(frames.Sum(MovesIn) - room.move_num!.Value, 0, 2);
            // Reads as "if the room is over, its last frame is the result"; a room still running
            // passes by the first half.
            Assert.True(room.state != (int)RoomState.STATE_OVER || TypeOf(frames[^1]) == GC_SET_GAME_RESULT_NOTIFY);
        }
        // Players entered by hand have no accounts.
        service.Context.PlayedGames.Add(new() { Id = 5_000_000, BoardSize = 9, Sgf = "(;SZ[9])" });
        // Keys that belong to no room must get the proper error code, also with a game on record
        // whose players are unknown.
        RoomKey[] others = [new() { server_id = 1, room_id = 77, create_time = 1 }, new() { server_id = 3, room_id = 1, create_time = 5000 }];
        Assert.All(others, key => Assert.Equal(PlayErrors.NoSuchLiveRoom, watcher.Ask<EnterRoomRequest, EnterRoomResponse>(
            BroadCastSvrMessageID.ENTER_ROOM, new() { room_key = key }).result));

        // The vote room sends its position as one run of stones.
        static int MovesIn(Operation frame) => TypeOf(frame) switch
        {
            GC_SET_PIECE_NOTIFY or GC_SKIP_SET_PIECE_NOTIFY => 1,
            GC_SET_SEQUENCE_PIECE_NOTIFY => NetMessage.DecodeProto<SetSequencePieceNotify>(frame.data)!.sequence_piece.Count,
            _ => 0,
        };
    }

    [Fact]
    public void Watchers_are_told_once_that_a_capture_game_has_ended()
    {
        // The record is a complete capture game: White's stones aa, ba and ca lose their last
        // liberty to Black's da, the seventh move, in agreement with MoveCount and the end reason.
        // The room is built directly, without going through the lists.
        var room = new ReplayBroadcast(service.Context, new RoomKey(), new()
        {
            Id = 5_000_000,
            Black = service.LogIn("甲").Uid,
            White = service.LogIn("乙").Uid,
            BoardSize = 9,
            ChessRule = Rules.Model.ChessRule.CHIZI,
            AdditionalRule = (int)ENAdditionalRuleType.EN_ADDI_CHIZI,
            Winner = 1,
            Points = (int)SpecialResult.SR_CHIZI,
            Reason = (int)ENGameEndReason.EER_CHIZI_FORCE,
            MoveCount = 7,
            Sgf = "(;SZ[9];B[ab];W[aa];B[bb];W[ba];B[cb];W[ca];B[da])",
        }, begins: null);
        List<GoGameMessageID> told = [];
        // Must be attached before the first CatchUp, which already records the whole game.
        room.Recorded += (id, _) => told.Add(id);
        room.CatchUp();
        // The second call must add nothing. If it repeated the ending, the last three frames would
        // be result, end, result, with no move among them.
        room.CatchUp();
        Assert.Equal([GC_SET_PIECE_NOTIFY, GC_SET_GAME_END_NOTIFY, GC_SET_GAME_RESULT_NOTIFY], told[^3..]);
    }

    [Fact]
    public void After_a_restart_the_arena_is_the_same_room_with_the_same_holder_and_counts_its_games_on()
    {
        var before = service.Context.Broadcasts.Arena;
        before.CatchUp();
        service.PassDays(1);
        before.CatchUp();
        Assert.Equal((1, 1), (before.GameNumber, before.Wins));

        // Stands for the restart: the new object receives only the context, so the key, the holder
        // and the counts must all be recoverable from there.
        var restarted = new Broadcasts(service.Context);
        Assert.Same(restarted.Arena, restarted.Find(before.Key));
        restarted.Arena.CatchUp();
        // The second game has begun but is not decided, so the number rises to 2 while the wins
        // stay at 1.
        Assert.Equal((2, before.Holder.Uid, 1), (restarted.Arena.GameNumber, restarted.Arena.Holder.Uid, restarted.Arena.Wins));
    }

    [Fact]
    public void The_commented_game_has_a_win_rate_for_every_move_and_agrees_with_its_review_and_the_list()
    {
        // With the engines gone, no win rate can be computed during the test; they have to be
        // there already.
        service.Context.Engines.Dispose();
        var watcher = service.LogIn("甲");
        var shown = service.Context.Exhibitions.At(service.Context.Now).First();
        // Nineteen seconds in, three moves have been shown.
        service.Server.World.Now = shown.Begins.AddSeconds(19);
        var listed = Home(watcher).pop_room_result.sort_rooms[0].room_info;

        var frames = Enter(watcher, listed.room_key);
        var rates = frames.Where(frame => TypeOf(frame) == GC_UPDATE_ORLEN_WIN_RATE).Select(frame => NetMessage.DecodeProto<UpdateOrlenWinRateNotify>(frame.data)!).ToList();
        var review = watcher.Ask<pos_judge_svr.NewOrlenReplayRequest, pos_judge_svr.NewOrlenReplayResponse>(
            MTID_NEW_ORLEN_REPLAY, new() { qipu_id = shown.Game.Id });
        // Round 0 is the rate before the first move, which makes four rates for three moves.
        Assert.Equal([0, 1, 2, 3], rates.Select(rate => rate.round));
        Assert.Equal(listed.black_winrate, rates[3].black_win_rate);
        // The review starts with the rate after move 1, so index 2 is move 3. It holds fractions
        // where the list holds ten-thousandths: 0.5432 there is 5432 here.
        Assert.Equal(listed.black_winrate, (int)Math.Round(review.winrate[2] * 10_000));
        Assert.Contains(frames, frame => TypeOf(frame) == GC_ADD_COMMENT_NOTIFY);
    }

    [Fact]
    public void A_move_that_loses_much_gets_a_remark_and_a_variation()
    {
        var watcher = service.LogIn("甲");
        // Looks through the coming day for a game on a 9-line board that will also be the first
        // exhibition at its start, because the test later takes the first featured room. If there
        // is none, First throws.
        var (begins, game) = service.Context.Exhibitions.After(service.Context.Now, TimeSpan.FromDays(1)).First(next =>
            next.Game.BoardSize == 9 && service.Context.Exhibitions.At(next.Begins).First().Game == next.Game);
        var curve = service.Context.Analyst.KnownCurve(service.Context.Reviews.LineOf(game.Id)!)!;
        // RateLost counts moves from 0 and the frames count from 1, hence + 1. On a tie the
        // earliest move wins.
        var worst = Enumerable.Range(0, curve.Game.Moves.Count).MaxBy(curve.RateLost) + 1;
        // One second after the move fell due: for move 12 that is 12 × SecondsPerMove + 1 seconds
        // after the start.
        service.Server.World.Now = begins.AddSeconds(worst * ReplayBroadcast.SecondsPerMove + 1);

        var frames = Enter(watcher, Home(watcher).pop_room_result.sort_rooms[0].room_info.room_key);
        Assert.Contains(frames, frame => TypeOf(frame) == GC_ADD_COMMENT_NOTIFY && NetMessage.DecodeProto<AddCommentNotify>(frame.data)!.round == worst);
        // The variation must begin at the same move as the remark. The pattern also rejects a
        // branch without a start round.
        Assert.Contains(frames, frame => TypeOf(frame) == GC_ADD_REF_BRANCH_NOTIFY
            && NetMessage.DecodeProto<AddRefBranchNotify>(frame.data)!.set_piece_branch is { start_round: { } start, desc: var caption }
            && start == worst && caption.StartsWith("orlen[", StringComparison.Ordinal));
    }

    static GoGameMessageID? TypeOf(Operation frame) => (GoGameMessageID?)frame.op_type;

    /// <summary>As it is for somebody who has played before.</summary>
    GetHomeRoomListResponse Home(PracticePlayer player)
    {
        // Without this deed the featured list stays empty, and the tests that take its first room
        // would fail on the index.
        service.Context.Deeds.Add(player.Uid, Deed.Game);
        return player.Ask<GetHomeRoomListRequest, GetHomeRoomListResponse>(GET_HOME_ROOM_LIST, new() { start_index = 0, count = 50 });
    }

    static List<Operation> Enter(PracticePlayer watcher, RoomKey key) =>
        watcher.Ask<EnterRoomRequest, EnterRoomResponse>(BroadCastSvrMessageID.ENTER_ROOM, new() { room_key = key }).room_detail.op_list.opt_list;

    /// <summary>
    /// Gives the room's last frame number, or null when the service does not count the watcher in
    /// that room. More than one entry for the single key sent would throw.
    /// </summary>
    static int? Beat(PracticePlayer watcher, RoomKey key) =>
        watcher.Ask<HeartBeatRequest, HeartBeatResponse>(
            BroadCastSvrMessageID.HEART_BEAT, new() { entered_room_key = { key } }).room_seq_info.SingleOrDefault()?.seq;
}
