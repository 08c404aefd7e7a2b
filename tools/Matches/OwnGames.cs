using System.Diagnostics;
using Mochuan.Engine;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>The engine plays itself on one thread. What its search finds out about each position, and how the game ends, is there to learn from.</summary>
static class OwnGames
{
    const int GamesBetweenFiles = 10;

    /// <summary>The share of moves that are drawn blindly, so that the net learns to punish mistakes.</summary>
    const double Strays = 0.04;

    public static string Play(int lines, string path, double minutes, int visits)
    {
        var (reader, chance, watch, file) = (new NetReader(GoNet.TrainedFor(lines), lines, most: 2), new Random(), Stopwatch.StartNew(), new JudgedGamesWriter(lines));
        while (watch.Elapsed.TotalMinutes < minutes)
        {
            Play(lines, reader, visits, chance, file);
            if (file.Games % GamesBetweenFiles == 0)
                file.Write(path);
        }
        file.Write(path);
        return $"{file.Games} games with {file.Positions} positions";
    }

    static void Play(int lines, NetReader reader, int visits, Random chance, JudgedGamesWriter file)
    {
        // In hundredths of a stone: 5.5 to 8 points.
        var match = new Match(new GameRule { boardsize = lines, chess_rule = (int)ChessRule.CHINA, komi = 25 * chance.Next(11, 17), handicap = 0 });
        var (tree, positions) = (new GameTree(GameLine.Of(match)), new List<JudgedPosition>());
        var strayed = -1;
        while (match.Moves.Count < 2 * lines * lines)
        {
            var line = GameLine.Of(match);
            tree.MoveTo(line);
            tree.Grow(reader, visits);
            var (standing, candidates) = tree.Evaluate();
            var sum = (double)candidates.Sum(candidate => candidate.Visits);
            if (sum == 0)
                break;
            // The opening differs from game to game.
            var pick = match.Moves.Count < lines ? chance.NextDouble() * sum : 0;
            var move = candidates.First(candidate => (pick -= candidate.Visits) < 0).Move;
            if (match.Moves.Count >= lines && chance.NextDouble() < Strays)
                (strayed, move) = (match.Moves.Count, candidates[chance.Next(candidates.Count)].Move);
            positions.Add(new(move.Y * lines + move.X, standing.Rate(line.ToMove), standing.Lead(line.ToMove),
                [.. candidates.Select(candidate => (candidate.Move.Y * lines + candidate.Move.X, candidate.Visits / sum))]));
            // A forbidden repetition is rare: such a game is left out.
            if (!match.Play(match.ToMove, move.X, move.Y))
                return;
        }

        // The search is less surprised than the game: what is learned lies between the two, unless a blind move has decided it.
        var end = Territory.Judge(reader, match.Position(), lines, isOver: true);
        var lead = 2 * end.BlackArea - lines * lines - GameLine.Of(match).Komi;
        file.Add(GameLine.Of(match).Komi, [.. positions.Select((position, index) =>
        {
            if (index <= strayed)
                return position;
            var ownLead = index % 2 == 0 ? lead : -lead;
            return position with { Win = (position.Win + (ownLead > 0 ? 1 : ownLead < 0 ? 0 : 0.5)) / 2, Lead = (position.Lead + ownLead) / 2 };
        })], end);
    }
}
