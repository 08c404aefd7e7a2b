namespace Mochuan.Rules.Model;

/// <summary>How far a game has come.</summary>
public enum GameStatus
{
    GS_UNKNOW = 0,
    GS_PREPARE = 1,
    GS_LAYOUT = 2,
    GS_MIDGAME = 3,
    GS_BEFORE_END = 4,
    GS_END = 5,
    GS_REPLAY = 6,
}
