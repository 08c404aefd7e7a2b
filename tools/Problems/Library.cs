/*
 * Merges freshly proved candidates into the stored library while stored problems keep their Id and
 * TowerId. Fill first keeps what is still proved, then lets Replace find substitutes for the rest,
 * and only then has Choose add new ones by level and topic. The order matters: the steps share
 * known, the set of used ideas and starting positions, and Choose counts on from the numbers
 * already in problems.
 */
using System.Text.RegularExpressions;

namespace Mochuan.Problems;

/// <summary>The practice service's library: keeps the problems that it has under their numbers, and takes new ones in.</summary>
sealed class Library(GnuGo engine)
{
    const int MostOfATopic = 45, MostNumbers = 99, FewestOfATopic = 6, TowerLevels = 9;

    readonly List<Problem> problems = [];
    readonly HashSet<object> known = [];

    /// <param name="proved">All that has been proved, the problems of the library among it.</param>
    public async Task<List<Problem>> Fill(List<Candidate> proved)
    {
        // Keyed by the setup stones in the SGF text, which must match Candidate.Setup to the
        // letter. ToDictionary throws if two stored problems share a setup.
        var old = ProblemLibrary.All.ToDictionary(problem => Regex.Match(problem.Sgf, @"AB(\[..\])+AW(\[..\])+").Value);
        foreach (var candidate in proved)
            if (old.Remove(candidate.Setup, out var problem))
            {
                // Remove has taken the entry out, so a later candidate with the same setup finds
                // nothing, and what stays in old is unproved.
                problems.Add(problem with { Sgf = candidate.Sgf() });
                Know(candidate);
            }
        foreach (var problem in old.Values)
            problems.Add(problem with { Sgf = await Replace(problem, proved) });

        var added = new List<Problem>();
        var topics =
            from candidate in proved
            where candidate.Fight.Clutter <= Fight.MostClutter
            group candidate by (candidate.Level, candidate.Topic) into topic
            orderby topic.Key
            select topic;
        foreach (var topic in topics)
            added.AddRange(await Choose(topic.Key.Level, topic.Key.Topic, topic));
        foreach (var (index, problem) in added.Index())
        {
            // Spreads the new problems over the tower, lowest levels first: of 20, index 2 gives 1
            // + 18 / 20 = 1, index 3 gives 2 and index 19 gives 9.
            var level = 1 + index * TowerLevels / added.Count;
            // Max throws on an empty sequence, so the tower level must hold a problem already.
            // Adding to problems at once lets the next turn see the number just given.
            var last = problems.Where(other => other.TowerId / LADData.IdsPerLevel == level).Max(other => other.TowerId);
            problems.Add(problem with { TowerId = last + 1 });
        }
        return [.. problems.OrderBy(problem => problem.Id)];
    }

    /// <summary>What is not proved any more gives its numbers to another problem of its kind.</summary>
    async Task<string> Replace(Problem problem, List<Candidate> proved)
    {
        // Least cluttered first; the engine is asked only after the quick lookups in known have
        // passed.
        foreach (var candidate in proved.Where(candidate => (candidate.Level, candidate.Topic) == (problem.Level, problem.Topic)).OrderBy(candidate => candidate.Fight.Clutter))
            if (!known.Contains(candidate.Idea) && !known.Contains(candidate.Fight.Start) && await engine.Agrees(candidate))
            {
                Know(candidate);
                return candidate.Sgf();
            }
        Console.WriteLine($"{problem.Id} is not proved any more, and there is no other: look at it");
        return problem.Sgf;
    }

    /// <summary>The longest lines first in the upper levels, and what looks most like a game.</summary>
    async Task<IEnumerable<Problem>> Choose(int level, Topic topic, IEnumerable<Candidate> candidates)
    {
        // Zero for an empty topic, so its numbers start at 1.
        var last = problems.Where(problem => problem.Level == level && problem.Topic == topic).Select(problem => problem.Number).DefaultIfEmpty().Max();
        // The hardest are rare, so all of them are welcome.
        var most = level == 5 ? MostNumbers : MostOfATopic;
        var chosen = new List<Candidate>();
        // Up to level 3 the first key is always 0, so clutter alone decides. The limit holds for
        // the highest number, not for the new ones: with last at 40 and a limit of 45, at most
        // five join.
        foreach (var candidate in candidates.OrderByDescending(candidate => level > 3 ? candidate.BlackMoves.Count() : 0).ThenBy(candidate => candidate.Fight.Clutter))
            if (last + chosen.Count < most && !known.Contains(candidate.Idea) && !known.Contains(candidate.Fight.Start) && await engine.Agrees(candidate))
            {
                chosen.Add(candidate);
                Know(candidate);
            }
        Console.WriteLine($"level {level}, {topic}: {last} and {chosen.Count} new ones");
        // A topic that would still end below the minimum gets nothing new. The 0 is a TowerId that
        // Fill replaces.
        return last + chosen.Count < FewestOfATopic ? [] : chosen.OrderBy(candidate => candidate.Difficulty)
            .Select((candidate, index) => new Problem(Problem.IdOf(level, topic, last + index + 1), 0, candidate.Sgf()));
    }

    /// <summary>
    /// Two keys for each candidate, so another with either the same idea or the same starting
    /// position is turned down.
    /// </summary>
    void Know(Candidate candidate)
    {
        known.Add(candidate.Idea);
        known.Add(candidate.Fight.Start);
    }
}
