using proto.exercises;

namespace Mochuan.Practice.Problems;

/// <summary>What the levels and topics of the library are called. The client translates the names.</summary>
static class Syllabus
{
    /// <summary>Level 1 first.</summary>
    public static readonly (string Name, string Description)[] Levels =
    [
        ("入门", "吃子，做眼与破眼"),
        ("基础", "找到眼形的要点"),
        ("初级", "算清两三步棋"),
        ("中级", "次序与弃子"),
        ("进阶", "眼位更大，变化更长"),
    ];

    public static readonly Dictionary<Topic, (string Name, string Task)> Topics = new()
    {
        [Topic.Capture] = ("吃子", "黑先吃子"),
        [Topic.Race] = ("对杀", "黑先对杀"),
        [Topic.LiveInCorner] = ("角上做活", "黑先活"),
        [Topic.KillInCorner] = ("角上杀棋", "黑先杀"),
        [Topic.LiveOnSide] = ("边上做活", "黑先活"),
        [Topic.KillOnSide] = ("边上杀棋", "黑先杀"),
        [Topic.Sacrifice] = ("弃子杀棋", "黑先杀"),
    };

    public static F_Exercises Describe(Problem problem, bool isLocked = false) => new()
    {
        eid = problem.Id,
        level = problem.Level,
        level_desc = Levels[problem.Level - 1].Name,
        knowledge_point = (int)problem.Topic,
        knowledge_desc = Topics[problem.Topic].Task,
        chessbook = problem.Sgf,
        @lock = isLocked ? 1 : 0,
    };
}
