/*
 * Turns the room's live state into the messages that clients draw it from. Replies such as the
 * heartbeat, the countdown and the full snapshot are built on request and returned to Receive,
 * which pushes them at once; the start of a game is queued as news and goes out with the next
 * TellNews. Both the start notice and the snapshot describe players through the same chain:
 * account first, then what the seat and its clock add. The stamp of the match links heartbeats and
 * snapshots to the changes that players have been told of.
 */
using Mochuan.Practice.Guess;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>How the room describes itself to the players' clients.</summary>
public sealed partial class GameRoom
{
    /// <summary>A fault for tests: by how much the stamp in heartbeats is wrong.</summary>
    public int StampError { get; set; }

    /// <summary>Clients count down for the first move also where it has no limit of its own.</summary>
    string? FirstMoveTip => Match.Rule.first_stone_timeout_s is null ? "不急，第一手可以多想一会儿" : null;

    /// <summary>
    /// The true stamp, without StampError: a test can make heartbeats disagree with the match while
    /// the snapshot stays right.
    /// </summary>
    CheckSyn Stamp() => new() { syn_seq_id = Match.Stamp };

    HeartBeatResponse Beat(HeartBeatRequest request) => new()
    {
        client_time_us = request.client_time_us,
        server_time_us = practice.Now.ToUnixTimeMilliseconds(),
        check_syn = new CheckSyn { syn_seq_id = Match.Stamp + StampError },
        room_key = Key,
    };

    /// <summary>
    /// Times are rounded up to full seconds, so 0.2 seconds left still reads as 1, and 0 appears
    /// only when nothing is left.
    /// </summary>
    internal GameCountdownNotify TimeOf(Seat seat)
    {
        var clock = Match.Clock(seat.Side);
        return new GameCountdownNotify
        {
            remaining_jushi_time = clock.MainSeconds,
            remaining_dumiao_num = clock.Periods,
            remaining_dumiao_time = clock.PeriodSeconds,
            uid = seat.Uid,
            remaining_offline_time = (int)Math.Ceiling(seat.OfflineSecondsLeft),
            room_key = Key,
        };
    }

    /// <summary>
    /// Needs only an account and a colour, not a seat. Clock, allowances and connection are
    /// therefore not filled in here; the overload for a seat adds them.
    /// </summary>
    internal static GameUserInfo Describe(PracticeContext practice, Account account, StoneColor side) => new()
    {
        uid = account.Uid,
        nickname = account.Nickname,
        globalname = account.GlobalName,
        grade = account.Grade,
        mapped_grade = account.Grade,
        avatar = account.Avatar,
        avatar_url = practice.AvatarOf(account),
        country = account.Country,
        member_type = (int)practice.Memberships.MemberType(account.Uid),
        fly_cutter_grade = practice.FlyCutterRecords[account.Uid].Grade,
        fly_cutter_grade_desc = practice.FlyCutterRecords[account.Uid].Title,
        stone_color = (int)side,
        is_ai = account.IsHouse ? 1 : 0,
    };

    /// <summary>
    /// Reads the allowances that Seat.Begin resets, so the seats must have been taken for the
    /// current match before this is called.
    /// </summary>
    GameUserInfo Describe(Seat seat)
    {
        var (player, clock) = (Describe(practice, seat.Account, seat.Side), Match.Clock(seat.Side));
        player.remaining_jushi_time = clock.MainSeconds;
        player.remaining_dumiao_num = clock.Periods;
        player.remaining_dumaio_time = clock.PeriodSeconds;
        player.remaining_offline_time = (int)Math.Ceiling(seat.OfflineSecondsLeft);
        player.remaining_takeback_num = seat.TakeBacksLeft;
        player.remaining_draw_num = seat.DrawOffersLeft;
        player.remaining_ai_judge_num = seat.JudgesLeft;
        // Depends on IsStarted and on the outcome: before the start and after the end alike, the
        // player is shown as ready.
        player.game_status = IsRunning ? PlayerGameStatus.PGS_PLAY : PlayerGameStatus.PGS_READY;
        // The inviter is whoever the constructor got as its first seat, whatever the colour, so
        // the order of the seats matters.
        player.is_inviter = seat == seats[0];
        player.is_offline = seat.IsOffline;
        if (seat.Uid == HousePlayers.Strongest)
        {
            player.avatar_video_url = practice.Web.Address + VictoryClip.Path;
            player.avatar_game_over_text_delay_ms = VictoryClip.CaptionDelayMilliseconds;
        }
        DescribeKnives(seat, player);
        return player;
    }

    /// <summary>
    /// IsStarted must be set before this call, as GetReady does, or the players would be described
    /// as not yet playing.
    /// </summary>
    void TellStart()
    {
        var start = new StartSetPieceNotify
        {
            rule = Match.Rule,
            game_no = GameNumber,
            chess_id = (ulong)Key.create_time!.Value,
            result = 0,
            room_id = Key.room_id,
            room_create_time = Key.create_time,
            server_type = Key.server_type,
            server_id = Key.server_id,
            invite_type = InviteType,
            field_cfg = Field,
            room_cfg = Configuration(),
            multi_game_match_info = DescribeSeries(),
            play_state = (int)State,
            champion_uid = Champion?.Uid,
            champion_continous_win_count = Champion?.Wins,
            display_ai_coach = false,
            chess_id_str = $"{Key.create_time}",
            field_id = Field.field_id,
            room_title_dynamic = Field.field_name,
            support_cfg = SupportTerms.Describe(Match),
            first_stone_tips = FirstMoveTip,
            room_key = Key,
        };
        start.game_users.AddRange(seats.Select(Describe));
        // No move has been played yet, so the stones of the handicap are the whole position.
        start.stone_moves.AddRange(Match.Handicap);
        TellBoth(GoGameMessageID.GC_START_SET_PIECE_NOTIFY, start);
        // Comes after the start notice is queued, so that any news it queues reaches the players
        // behind that notice.
        OpenChoice();
    }

    /// <summary>
    /// Serves both a plain fetch and a reconnect, and must suffice for a client that has lost
    /// everything. A room that has not started also reports the state for over, since IsRunning
    /// needs a start as well as no outcome.
    /// </summary>
    FetchGameEnvResponse Describe()
    {
        const int running = 3, over = 4;
        var state = new FetchGameEnvResponse
        {
            result = 0,
            game_rule = Match.Rule,
            champion_uid = Champion?.Uid,
            champion_continous_win_count = Champion?.Wins,
            check_syn = Stamp(),
            game_state = IsRunning ? running : over,
            exit_game_room = !IsRunning,
            play_state = (int)State,
            game_no = GameNumber,
            chess_id = (ulong)Key.create_time!.Value,
            room_id = Key.room_id,
            room_create_time = Key.create_time,
            server_type = Key.server_type,
            server_id = Key.server_id,
            invite_type = InviteType,
            field_cfg = Field,
            support_cfg = SupportTerms.Describe(Match),
            first_stone_tips = FirstMoveTip,
            room_cfg = Configuration(),
            multi_game_match_info = DescribeSeries(),
            room_key = Key,
        };
        state.game_users.AddRange(seats.Select(Describe));
        // Handicap stones come first, then moves and passes in order, so that replaying the list
        // gives the position. Moves taken back are already gone from Match.Moves.
        state.stone_moves.AddRange(Match.Handicap.Concat(Match.Moves));
        DescribeChoice(state);
        // The result stays unset until there is an outcome. For a counted game the points are
        // hundredths: a lead of 6.5 is sent as 650.
        if (Match.Outcome is { } outcome)
        {
            state.game_result = new GameResult
            {
                winner = (int)outcome.Winner,
                points = outcome.Points,
                reason = (int)outcome.Reason,
                desc = outcome.Description,
            };
            state.game_result.old_game_infos.AddRange(before);
            // Unlike the stored values from before the game, these are built anew from the seats
            // on each call.
            state.game_result.new_game_infos.AddRange(seats.Select(GameInfo));
            state.game_result.old_fly_cutter_info.AddRange(gradesBefore);
            state.game_result.new_fly_cutter_info.AddRange(FlyCutterInfos());
        }
        return state;
    }

    /// <summary>The players' history would take the place of the captures, or of the support bar.</summary>
    RoomCfg Configuration() => new()
    {
        room_title = Field.field_name,
        show_history_game_record = !Match.IsCaptureGame && !Match.IsFlyCutter,
        support_advanced_pos_judge = !Match.IsCaptureGame && Match.Rule.allow_judge_situation == true,
    };
}
