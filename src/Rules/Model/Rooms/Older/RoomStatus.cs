namespace Mochuan.Rules.Model;

/// <summary>How far a room's game has come; up to the replay the numbers are those of <see cref="GameStatus"/>.</summary>
public enum RoomStatus
{
    RS_UNKNOWN = 0,
    RS_PREPARE = 1,
    RS_LAYOUT = 2,
    RS_MIDGAME = 3,
    RS_BEFORE_END = 4,
    RS_END = 5,
    RS_REPLAY = 6,
    RS_PROGRESSING = 8,
}
