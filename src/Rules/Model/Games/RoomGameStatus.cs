namespace Mochuan.Rules.Model;

/// <summary>The state of a game room on the game server.</summary>
public enum RoomGameStatus
{
    RGS_UNKNOWN = 0,
    RGS_FREE = 1,
    RGS_MULTI = 50,
    RGS_READY = 100,
    RGS_PLAY = 200,
    RGS_END = 300,
}
