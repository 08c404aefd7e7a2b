namespace Mochuan.Rules.Model;

/// <summary>What leaving a room would break off: nothing, the user's game, or a replay that the user leads.</summary>
public enum RoomExitType
{
    RET_CAN = 0,
    RET_PLAYING = 1,
    RET_REPLAYING = 2,
}
