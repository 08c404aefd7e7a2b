using System.Globalization;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>Games between two skills of the engine, two nets, or one of these and GNU Go. The colours change every game.</summary>
static class SkillMatch
{
    const int VisitsOfNets = 100;

    /// <param name="first">Visits, whims, oversights and reflexes, with colons between; a house player's name; a net's weights file; or "gnugo".</param>
    public static async Task<string> Play(int lines, int games, string first, string second, int together)
    {
        var (wins, draws, next) = (0, 0, -1);
        using var engines = new EnginePool { Size = 2 * together };
        var nets = new[] { first, second }.Where(File.Exists).Distinct().ToDictionary(path => path, path => new GoNet(File.OpenRead(path)));
        await Task.WhenAll(Enumerable.Range(0, together).Select(_ => Task.Run(async () =>
        {
            using var gnuGo = GnuGo.Start() ?? throw new InvalidOperationException("GNU Go is not installed.");
            while (Interlocked.Increment(ref next) is var number && number < games)
            {
                // The same for both colours: some openings are better for one.
                var chance = new Random(number / 2);
                var (one, other) = (Player(first), Player(second));
                var side = number % 2 == 0 ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
                var game = side == StoneColor.SC_BLACK ? await Game.Play(lines, one, other, gnuGo) : await Game.Play(lines, other, one, gnuGo);
                if (game.Winner == side)
                    Interlocked.Increment(ref wins);
                else if (game.Winner == StoneColor.SC_NONE)
                    Interlocked.Increment(ref draws);
                Console.Error.WriteLine($"{lines} lines, game {number + 1}: {wins} won so far");

                IGoPlayer Player(string text) =>
                    text == "gnugo" ? new GnuGoPlayer(gnuGo, GnuGoMatch.Level, chance)
                    : nets.TryGetValue(text, out var net) ? new TimedPlayer(net, lines, Timeout.InfiniteTimeSpan, threads: 1, VisitsOfNets, chance)
                    : new BestPlayer(engines, new Random(chance.Next()), SkillOf(text));
            }
        })));
        return $"{lines,2} lines: {first} won {wins} of {games} against {second}{(draws > 0 ? $", {draws} drawn" : "")}";
    }

    static Skill SkillOf(string text)
    {
        var parts = text.Split(':');
        return (HousePlayers.Skills.FirstOrDefault(player => player.Name == text).Skill ?? new Skill(int.Parse(parts[0]), Number(1), Number(2), Number(3))) with { Seconds = 60 };

        double Number(int index) => index < parts.Length ? double.Parse(parts[index], CultureInfo.InvariantCulture) : 0;
    }
}
