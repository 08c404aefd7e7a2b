namespace Mochuan.Problems;

/// <summary>A proved problem, before it is chosen for the library.</summary>
sealed record Candidate(Fight Fight, bool BlackAttacks, Step Right, List<Step> Wrong)
{
    public const string KoComment = "失败，成了打劫。";

    /// <summary>The difficulty and the number of Black's moves with which each level after the first begins.</summary>
    static readonly (int Difficulty, int Moves)[] LevelSteps = [(9, 1), (12, 1), (16, 3), (18, 4)];

    public Points Black => Fight.Start.Of(BlackAttacks);
    public Points White => Fight.Start.Of(!BlackAttacks);

    Points TargetChain => Fight.Start.Defender.Chain(Fight.Target);

    public IEnumerable<Step> BlackMoves => Right.MainLine.Where((_, index) => index % 2 == 0);

    /// <summary>Whether Black has to put a stone where it can be taken at once.</summary>
    bool HasSacrifice => BlackMoves.Any(move => move.Play is { Liberties: 1, Taken: 0 });

    /// <summary>Captures are easy to see and count little; a race is mostly counting.</summary>
    public int Difficulty => Fight.Room + BlackMoves.Sum(move => move.Play.Taken != 0 ? 1 : Fight.IsRace ? 2 : 3) + (HasSacrifice ? 2 : 0);

    public int Level => 1 + LevelSteps.Count(step => Difficulty >= step.Difficulty && BlackMoves.Count() >= step.Moves);

    public Topic Topic => (Fight.IsRace, BlackAttacks, Fight.IsInCorner) switch
    {
        (true, _, _) => Fight.Liberties(Fight.Start, TargetChain).Count() <= 2 ? Topic.Capture : Topic.Race,
        (_, true, _) when HasSacrifice && Level > 2 => Topic.Sacrifice,
        (_, true, true) => Topic.KillInCorner,
        (_, true, false) => Topic.KillOnSide,
        (_, false, true) => Topic.LiveInCorner,
        (_, false, false) => Topic.LiveOnSide,
    };

    /// <summary>The same for mirror images, for the same shape in the other colour, and where only the outline differs but not the answer.</summary>
    public (bool, Points, Points, Points, Points) Idea
    {
        get
        {
            var columns = Fight.Core.Each().Select(point => point.Place().X).ToList();
            Points Mirrored(Points set) => set.Map((x, y) => Fight.IsInCorner ? Grid.At(y, x) : Grid.At(columns.Min() + columns.Max() - x, y));
            Points free = Fight.Core & Fight.Start.Empty, inside = Fight.IsRace ? 0 : Fight.Core & Fight.Start.Attacker;
            Points key = Right.Point, line = BlackMoves.Select(move => move.Point).Union();
            return new[]
            {
                (Fight.IsRace, free, inside, key, line),
                (Fight.IsRace, Mirrored(free), Mirrored(inside), Mirrored(key), Mirrored(line)),
            }.Min();
        }
    }

    /// <summary>The stones as they stand in the text of a problem.</summary>
    public string Setup => $"AB{List(Black)}AW{List(White)}";

    public string Sgf()
    {
        var task = Fight.IsRace ? "抢在白棋前面，吃掉带三角的白子。" : BlackAttacks ? "不打劫，净杀白棋。" : "不打劫，做活黑棋。双活也算活。";
        var marks = Fight.IsRace ? "TR" + List(TargetChain) : "";
        var lines = string.Concat(Wrong.Prepend(Right).Select(line => $"({line.Sgf()})"));
        return $"(;CA[gb2312]SZ[19]SE[B]{Setup}{marks}C[{task}]{lines})";
    }

    static string List(Points set) => string.Concat(set.Each().Select(point => $"[{point.Sgf()}]"));
}
