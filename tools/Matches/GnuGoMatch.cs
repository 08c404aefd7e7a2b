using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Matches;

/// <summary>Games against GNU Go at its usual level. The colours change every game.</summary>
static class GnuGoMatch
{
    public const string Name = "gnugo";

    public const int Level = 10;

    /// <summary>What it is taken for: 7 kyu.</summary>
    public const int Grade = 11;

    public static async Task<string> Play(int lines, int games, double seconds, int mostVisits)
    {
        var (won, counted, sure, exact, moves, visits) = (0, 0, 0, 0, 0, 0L);
        var gate = new Lock();
        await Cores.ForEach(Enumerable.Range(0, games), async number =>
        {
            using var opponent = GnuGo.Start() ?? throw new InvalidOperationException("GNU Go is not installed.");
            var ours = new TimedPlayer(GoNet.TrainedFor(lines), lines, TimeSpan.FromSeconds(seconds), mostVisits);
            var theirs = new GnuGoPlayer(opponent, Level, new Random(number));
            var side = number % 2 == 0 ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
            var game = await (side == StoneColor.SC_BLACK ? Game.Play(lines, ours, theirs, opponent) : Game.Play(lines, theirs, ours, opponent));
            var (played, looked) = (ours.Moves, ours.Visits);
            var judged = game.BlackLead is null ? null : await ours.Evaluate(GameLine.Of(game.Match) with { IsOver = true });
            lock (gate)
            {
                won += game.Winner == side ? 1 : 0;
                moves += played;
                visits += looked;
                if (judged is not null && game.BlackLead is { } lead)
                {
                    counted++;
                    sure += judged.Standing.Rate(game.Winner) >= 0.99 ? 1 : 0;
                    exact += Math.Abs(judged.Standing.Lead(StoneColor.SC_BLACK) - lead) <= 0.5 ? 1 : 0;
                }
                var (result, score) = (game.Winner == side ? "won" : "lost", game.BlackLead is { } by ? $"Black leads by {by}" : "given up");
                Console.Error.WriteLine($"{lines} lines, game {number + 1}: {result}, {score}, {won} won so far");
            }
        });
        return $"{lines,2} lines, GNU Go at level {Level}: {won} of {games} games won, {visits / Math.Max(1, moves)} positions looked at for a move; "
            + $"of {counted} counted games {sure} with the winner at 99 %, {exact} with the exact score (goal: all)";
    }
}
