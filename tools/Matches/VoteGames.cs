using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>Games of two house players, each up to a move that a long search would have chosen too. The vote room asks for it.</summary>
static class VoteGames
{
    const int Lines = 19, EarliestMove = 12, LatestStart = 90, Visits = 200, OtherChoices = 2;

    static readonly string[] players = ["陪练·寒山", "陪练·松风"];

    /// <summary>Writes a record a line. The last move carries marks on the other choices.</summary>
    public static async Task Write(int games, int together)
    {
        var (next, gate) = (-1, new Lock());
        using var engines = new EnginePool { Size = together };
        await Task.WhenAll(Enumerable.Range(0, together).Select(_ => Task.Run(async () =>
        {
            while (Interlocked.Increment(ref next) is var number && number < games)
            {
                var record = await Play(engines, new Random(number), number % 2 == 0 ? players : [.. players.Reverse()]);
                lock (gate)
                    Console.WriteLine(record);
            }
        })));
    }

    static async Task<string> Play(EnginePool engines, Random chance, string[] names)
    {
        var skills = HousePlayers.Skills.ToDictionary();
        var sides = Array.ConvertAll(names, name => new BestPlayer(engines, new Random(chance.Next()), skills[name]));
        var judge = new TimedPlayer(GoNet.Trained, Lines, TimeSpan.FromMinutes(1), threads: 1, Visits);
        var match = new Match(new GameRule { boardsize = Lines, chess_rule = (int)ChessRule.CHINA, komi = Match.AreaKomi, handicap = 0 });
        var start = chance.Next(EarliestMove, LatestStart);
        while (true)
        {
            var choice = await sides[match.Moves.Count % 2].Choose(match);
            var candidates = match.Moves.Count < start ? [] : (await judge.Evaluate(GameLine.Of(match))).Candidates;
            if (!match.Play(match.ToMove, choice.X, choice.Y))
                return await Play(engines, chance, names);
            if (candidates.Count > OtherChoices && (candidates[0].Move.X, candidates[0].Move.Y) == (choice.X, choice.Y))
            {
                var others = candidates.Skip(1).Take(OtherChoices).Select(candidate => $"[{(char)('a' + candidate.Move.X)}{(char)('a' + candidate.Move.Y)}]");
                return $"{match.Sgf(names[0], names[1])[..^1]}MA{string.Concat(others)})";
            }
        }
    }
}
