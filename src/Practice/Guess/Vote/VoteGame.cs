using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>Plays a game of two house players up to a move that a long search would have chosen too. The vote room asks for it.</summary>
public static class VoteGame
{
    const int Lines = BoardSize.BS_19, EarliestMove = 12, LatestStart = 90, Visits = 200;

    static readonly string[] Players = ["陪练·寒山", "陪练·松风"];

    /// <summary>The record ends with that move, which carries marks on the other choices. Null when the engine fails.</summary>
    public static async Task<string?> Play(EnginePool engines, Random chance)
    {
        string[] names = chance.Next(2) == 0 ? Players : [.. Players.Reverse()];
        var skills = HousePlayers.Skills.ToDictionary();
        var sides = Array.ConvertAll(names, name => new BestPlayer(engines, new Random(chance.Next()), skills[name], Urgency.Background));
        var match = new Match(new GameRule { boardsize = Lines, chess_rule = (int)ChessRule.CHINA, komi = Match.AreaKomi, handicap = 0 });
        for (var start = chance.Next(EarliestMove, LatestStart); ;)
        {
            var line = GameLine.Of(match);
            var choice = await sides[match.Moves.Count % 2].Choose(match);
            IReadOnlyList<Candidate> candidates = match.Moves.Count < start ? []
                : (await engines.Run(Urgency.Background, Lines, (reader, stop) => Analyst.Search(reader, line, [line.Moves.Count], Visits, stop)))?[0].Candidates ?? [];
            if (!choice.IsStone || choice.Resigns || !match.Play(match.ToMove, choice.X, choice.Y))
                return null;
            if (candidates.Count >= VoteQuestion.ChoiceCount && (candidates[0].Move.X, candidates[0].Move.Y) == (choice.X, choice.Y))
            {
                var others = candidates.Skip(1).Take(VoteQuestion.ChoiceCount - 1).Select(other => $"[{CSGF.Point(other.Move.X, other.Move.Y)}]");
                return $"{match.Sgf(names[0], names[1])[..^1]}MA{string.Concat(others)})";
            }
        }
    }
}
