namespace Mochuan.Practice.Coach;

/// <summary>How well one player moved, in one game or in several. Shares are in percent, and null without a move to measure.</summary>
sealed record Performance(IReadOnlyList<JudgedMove> Moves)
{
    public const int LeastGames = 3, GamesLookedAt = 10;

    /// <summary>The share from which a mark is given.</summary>
    public const int ForS = 90, ForA = 75, ForB = 60, ForC = 45;

    /// <summary>The first five are the skills that are compared with an opponent's.</summary>
    public static readonly string[] SkillNames = ["布局", "中盘", "官子", "力量", "判断", "稳定"];

    public int? GoodShare => Share(Moves, move => move.IsGood);

    public int? FitShare => Share(Moves, move => move.FitsTheAi);

    public int Faults => Moves.Count(move => move.IsFault);

    public double MeanPointsLost => Moves.Count == 0 ? 0 : Math.Round(Moves.Average(move => move.PointsLost), 1);

    public int?[] Skills =>
    [
        .. Enumerable.Range(0, 3).Select(phase => Share([.. Moves.Where(move => move.Phase == phase)], move => move.IsGood)),
        Share([.. Moves.Where(move => move.IsCloseFight)], move => move.IsGood),
        FitShare,
        Share(Moves, move => move.IsSound),
    ];

    public string BestSkill => SkillNames.Zip(Skills).MaxBy(skill => skill.Second).First;

    public static Performance Of(Curve curve, StoneColor side) => new(curve.MovesOf(side));

    /// <summary>Over those of a user's latest games that the engine has seen; null when these are too few.</summary>
    public static Performance? Lately(PracticeContext practice, long uid)
    {
        var games = practice.PlayedGames.Of(uid, GamesLookedAt).Select(game => Known(practice, game, uid)).OfType<Performance>().ToList();
        return games.Count < LeastGames ? null : new([.. games.SelectMany(game => game.Moves)]);
    }

    public static Performance? Known(PracticeContext practice, PlayedGame game, long uid) =>
        practice.Reviews.LineOf(game.Id) is { } line && practice.Analyst.KnownCurve(line) is { } curve ? Of(curve, SideOf(game, uid)) : null;

    public static StoneColor SideOf(PlayedGame game, long uid) => game.White == uid ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;

    /// <summary>A school mark for a share: the engine is too weak to name a rank.</summary>
    public static string Mark(int? share) => share switch { null => "--", >= ForS => "S", >= ForA => "A", >= ForB => "B", >= ForC => "C", _ => "D" };

    static int? Share(IReadOnlyList<JudgedMove> moves, Func<JudgedMove, bool> counts) =>
        moves.Count == 0 ? null : (int)Math.Round(100.0 * moves.Count(counts) / moves.Count);
}
