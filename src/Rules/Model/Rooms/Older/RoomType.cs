namespace Mochuan.Rules.Model;

/// <summary>The kinds of room, as the servers number them.</summary>
public enum RoomType
{
    RT_UNKNOWN = 0,
    RT_PLAY = 1,
    RT_MATCH = 3,
    RT_LIVE = 4,
    RT_EXPLAIN = 5,
    RT_TOURNAMENT = 6,
    RT_AI = 7,
    RT_LAD = 8,
    RT_RESEARCH = 9,
    RT_CHESSBOOK = 10,
    RT_REF_BOOK = 11,
    RT_LIVE_RESEARCH = 12,
}
