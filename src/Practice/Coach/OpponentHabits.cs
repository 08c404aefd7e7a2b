using proto.ai_coach_svr;

namespace Mochuan.Practice.Coach;

/// <summary>What an opponent's stored games show, in the reader's language.</summary>
sealed class OpponentHabits(PracticeContext practice, long reader, long opponent)
{
    const int GamesLookedAt = 20, LeastRun = 3, OpeningMoves = 2, LeastRepeats = 2;

    readonly List<PlayedGame> games = practice.PlayedGames.Of(opponent, GamesLookedAt);

    /// <summary>The run of wins or losses, else the record; then the best skill.</summary>
    public IEnumerable<TagInfo> Tags()
    {
        var wins = LatestResults.Of(practice, opponent);
        var run = wins.TakeWhile(won => won == wins[0]).Count();
        if (run >= LeastRun)
            yield return new() { desc = wins[0] ? practice.Translate(reader, "连胜{0}局", run) : practice.Translate(reader, "连败{0}局", run) };
        else if (wins.Count > 0)
            yield return new() { desc = practice.Translate(reader, "{0}胜{1}负", wins.Count(won => won), wins.Count(won => !won)) };
        if (Performance.Lately(practice, opponent) is { } lately)
            yield return new() { desc = practice.Translate(reader, "长于{0}", practice.Translate(reader, lately.BestSkill)) };
    }

    /// <summary>The first stones that the opponent has played most often on 19 lines; null when no opening repeats.</summary>
    public CommonUseShape? Opening()
    {
        var openings = (
            from game in games
            where game.BoardSize == BoardSize.BS_19
            let own = practice.Reviews.LineOf(game.Id)?.Moves.Where(move => move.Side == Performance.SideOf(game, opponent)).Take(OpeningMoves).ToList()
            where own?.Count == OpeningMoves
            select string.Concat(own.Select(move => $"[{CSGF.Point(move.X, move.Y)}]").Order(StringComparer.Ordinal))).ToList();
        if (openings.CountBy(stones => stones).OrderByDescending(each => each.Value).FirstOrDefault() is not (var usual, >= LeastRepeats and var times))
            return null;
        var words = practice.Translate(reader, "对手最近{0}局中有{1}局这样开局", openings.Count, times);
        return new() { sgf = $"(;{CSGF.ProductMark}SZ[19]AB{usual})", desc = { CoachServer.Words(words) } };
    }
}
