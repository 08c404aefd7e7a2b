using Mochuan.Practice.Engine;
using Mochuan.Practice.Guess;

namespace Mochuan.Matches;

/// <summary>Writes the games that the vote room has until the service has played new ones: a record a line.</summary>
static class VoteGames
{
    public static async Task Write(int games)
    {
        var gate = new Lock();
        using var engines = new EnginePool { Size = Environment.ProcessorCount };
        await Cores.ForEach(Enumerable.Range(0, games), async number =>
        {
            string? record;
            for (var chance = new Random(number); (record = await VoteGame.Play(engines, chance)) is null;)
            {
            }
            lock (gate)
                Console.WriteLine(record);
        });
    }
}
