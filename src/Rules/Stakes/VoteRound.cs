using vote_svr;

namespace Mochuan.Rules;

/// <summary>Names one question of one room. Two of them are equal when they name the same.</summary>
public sealed record VoteRound((int Type, int Server, int Id, long Created) Room, int Game, int? Field, int? Number)
{
    public static VoteRound Of(VoteRoundKey key) => new(
        (key.svr_type ?? 0, key.svr_id ?? 0, key.room_id ?? 0, key.room_create_time ?? 0), key.game_no ?? 0, key.vote_field_id, key.vote_field_round_id);

    public VoteRoundKey Key => new()
    {
        svr_type = Room.Type,
        svr_id = Room.Server,
        room_id = Room.Id,
        room_create_time = Room.Created,
        game_no = Game,
        vote_field_id = Field,
        vote_field_round_id = Number,
    };

    public Common.RoomKey RoomKey => new() { svr_type = Room.Type, svr_id = Room.Server, room_id = Room.Id, create_time = Room.Created };
}
