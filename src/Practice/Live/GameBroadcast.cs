/*
 * Mirrors a running game into a live room by listening to the GameRoom's announcements and
 * recording the types meant for watchers. Everything else is read from the GameRoom when asked, so
 * the game key, players, clocks and summary follow it into another game, while the key handed to
 * the base class is fixed at construction.
 */
using Mochuan.Practice.Guess;
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Live;

/// <summary>The live room of a game that is being played. It stays the same room when its players go on with another game.</summary>
public sealed class GameBroadcast : Broadcast
{
    /// <summary>All but what the players ask of each other.</summary>
    static readonly HashSet<GoGameMessageID> RecordedTypes =
    [
        GC_START_SET_PIECE_NOTIFY, GC_GAME_COUNTDOWN_NOTIFY, GC_SET_PIECE_NOTIFY, GC_SKIP_SET_PIECE_NOTIFY, GC_UNDO_SET_PIECE_NOTIFY,
        GC_GAME_PAUSE_NOTIFY, GC_GAME_RESUME_NOTIFY, GC_SET_GAME_END_NOTIFY, GC_SET_GAME_RESULT_NOTIFY,
        GC_OPPONENT_OFFLINE_NOTIFY, GC_OPPONENT_RECONNECT_NOTIFY,
        GC_USE_FLY_CUTTER_PROMPT_NOTIFY, GC_SET_PIECE_AGAIN_PROMPT_NOTIFY, GC_FLY_CUTTER_LEFT_NUM_NOTIFY, GC_FLY_CUTTER_STATUS_CHANGE_NOTIFY,
        GC_GAME_JUDGING_STATE_NOTIFY, GC_CAPITAL_MULTI_END_NOTIFY, GC_MATCH_OVER_REST_NOTIFY,
    ];

    public GameBroadcast(PracticeContext practice, GameRoom room) : base(practice, InSeconds(room.Key))
    {
        Room = room;
        room.Announced += (type, body) =>
        {
            // A type that is not in the set is dropped here, so a new kind of message must be
            // added there before watchers can see it.
            if (RecordedTypes.Contains(type))
                Record(type, body);
        };
    }

    public GameRoom Room { get; }

    public override RoomKey GameKey => Room.Key;

    public override IEnumerable<Account> Players => Room.Seats.Where(seat => seat.IsThere).Select(seat => seat.Account);

    public override SupportableGame? Supportable => SupportTerms.Allow(Room.Match) ? new(this, Room.Match, Room.Field.field_id) : null;

    public override IEnumerable<GameCountdownNotify> Clocks => Room.Seats.Select(Room.TimeOf);

    /// <summary>The players know the room by the key of their game.</summary>
    public override bool IsNamedBy(RoomKey other) =>
        base.IsNamedBy(other) || (other.room_id, other.create_time) == (Room.Key.room_id, Room.Key.create_time);

    public override RoomSummary Summarize()
    {
        var match = Room.Match;
        // The game's id is the create_time of the game's key in milliseconds, not the seconds of
        // the live room's key. It must not be null.
        return new(Room.Key.create_time!.Value, Room.Field.field_name ?? "", match.Rule, match.Moves.Count, match.Position(), match.ToMove, match.Outcome);
    }

    /// <summary>
    /// 1700000000123 becomes 1700000000. The milliseconds are lost, which is why IsNamedBy compares
    /// with the game's own key as well.
    /// </summary>
    static RoomKey InSeconds(RoomKey key) =>
        new() { server_type = key.server_type, server_id = key.server_id, room_id = key.room_id, create_time = key.create_time / 1000 };
}
