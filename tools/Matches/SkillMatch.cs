using System.Globalization;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>Games between two skills of the engine, two nets, or one of these and GNU Go.</summary>
static class SkillMatch
{
    const int VisitsOfNets = 100, MostHandicap = 9;

    /// <param name="first">Visits, whims, oversights and reflexes, with colons between; a house player's name; a net's weights file; or "gnugo".</param>
    /// <param name="handicap">So many stones the second gives the first. Without any, the colours change every game.</param>
    public static async Task<string> Play(int lines, int games, string first, string second, int handicap = 0)
    {
        var (wins, draws, givenUp, moves) = (0, 0, 0, 0);
        using var engines = new EnginePool { Size = Environment.ProcessorCount };
        var nets = new[] { first, second }.Where(File.Exists).Distinct().ToDictionary(path => path, path => new GoNet(File.OpenRead(path)));
        await Cores.ForEach(Enumerable.Range(0, games), async number =>
        {
            using var gnuGo = GnuGo.Start() ?? throw new InvalidOperationException("GNU Go is not installed.");
            // The same for both colours: some openings are better for one.
            var chance = new Random(handicap > 0 ? number : number / 2);
            var (one, other) = (Player(first), Player(second));
            var side = handicap > 0 || number % 2 == 0 ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
            var game = await (side == StoneColor.SC_BLACK ? Game.Play(lines, one, other, gnuGo, handicap) : Game.Play(lines, other, one, gnuGo));
            if (game.Winner == side)
                Interlocked.Increment(ref wins);
            else if (game.Winner == StoneColor.SC_NONE)
                Interlocked.Increment(ref draws);
            if (game.BlackLead is null)
                Interlocked.Increment(ref givenUp);
            Interlocked.Add(ref moves, game.Match.Moves.Count);
            Console.Error.WriteLine($"{lines} lines, game {number + 1}: {wins} won so far");

            IGoPlayer Player(string text) =>
                text == GnuGoMatch.Name ? new GnuGoPlayer(gnuGo, GnuGoMatch.Level, chance)
                : nets.TryGetValue(text, out var net) ? new TimedPlayer(net, lines, Timeout.InfiniteTimeSpan, VisitsOfNets, chance)
                : new BestPlayer(engines, new Random(chance.Next()), SkillOf(text));
        });
        return $"{lines,2} lines: {first} won {wins} of {games} against {second}{(handicap > 0 ? $" with a handicap of {handicap}" : "")}{(draws > 0 ? $", {draws} drawn" : "")}; "
            + $"{givenUp} were given up, and they had {moves / games} moves in the mean";
    }

    /// <summary>Plays a house player against GNU Go, with a handicap stone for each grade between them. If he has the grade, each wins about half.</summary>
    public static Task<string> TryGrade(string player, int grade, int games)
    {
        var handicap = Math.Min(Math.Abs(grade - GnuGoMatch.Grade), MostHandicap);
        return grade > GnuGoMatch.Grade
            ? Play(BoardSize.BS_19, games, GnuGoMatch.Name, player, handicap)
            : Play(BoardSize.BS_19, games, player, GnuGoMatch.Name, handicap);
    }

    static Skill SkillOf(string text)
    {
        var parts = text.Split(':');
        return (HousePlayers.Skills.FirstOrDefault(player => player.Name == text).Skill ?? new Skill(int.Parse(parts[0]), Number(1), Number(2), Number(3))) with { Seconds = 60 };

        double Number(int index) => index < parts.Length ? double.Parse(parts[index], CultureInfo.InvariantCulture) : 0;
    }
}
