using Mochuan.Practice.Engine;
using Mochuan.Practice.Guess;

namespace Mochuan.Matches;

/// <summary>Writes the games that the vote room has until the service has played new ones: a record a line.</summary>
static class VoteGames
{
    public static async Task Write(int games, int together)
    {
        var (next, gate) = (-1, new Lock());
        using var engines = new EnginePool { Size = together };
        await Task.WhenAll(Enumerable.Range(0, together).Select(_ => Task.Run(async () =>
        {
            while (Interlocked.Increment(ref next) is var number && number < games)
            {
                string? record;
                for (var chance = new Random(number); (record = await VoteGame.Play(engines, chance)) is null;)
                {
                }
                lock (gate)
                    Console.WriteLine(record);
            }
        })));
    }
}
