namespace Mochuan.Rules.Model;

/// <summary>As what a player is in a room.</summary>
public enum RoomPlayerRole
{
    RPR_NONE = -1,
    RPR_VIEWER = 0,
    RPR_OWNER = 1,
    RPR_PLAYER = 2,
    RPR_EXPLAINER = 3,
    RPR_OPERATOR = 4,
}
