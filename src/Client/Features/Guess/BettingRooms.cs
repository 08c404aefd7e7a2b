namespace Mochuan.Client.Features.Guess;

public static class BettingRooms
{
    extension(LiveInfo room)
    {
        /// <summary>The list says so, or the game that has begun since.</summary>
        public bool IsBettingRoom => room.Brief.room_show_config?.betting_room == true || GuessData.Inst.allow_support;
    }
}
