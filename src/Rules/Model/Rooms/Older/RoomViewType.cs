namespace Mochuan.Rules.Model;

/// <summary>How the user takes part in a room.</summary>
public enum RoomViewType
{
    RVT_UNKNOWN = 0,
    RVT_PLAY = 1,
    RVT_WATCH = 2,
    RVT_EXPLAINER = 3,
    RVT_CHESSBOOK = 4,
    RVT_REPLAY = 5,
    RVT_LIVE = 6,
    RVT_LAD = 7,
}
