namespace Mochuan.Practice.Engine;

/// <summary>The engine where it is installed. Where it is missing or gets stuck, our own player answers: no game waits for ever.</summary>
/// <param name="start">Starts the engine; gives nothing where there is none.</param>
/// <param name="slips">The share of its moves that are poorer than they could be, so that beginners have a chance.</param>
public sealed class BestPlayer(Func<IGoPlayer?> start, double slips = 0) : IGoPlayer
{
    /// <summary>After so many failures in a row the engine is not asked any more.</summary>
    const int MostFailures = 2;

    readonly SimplePlayer simple = new();
    IGoPlayer? engine;
    int failures;

    /// <summary>The engine owed the latest answer, and our own player gave it.</summary>
    public bool HasStoodIn { get; private set; }

    public async Task<Choice> Choose(Match match)
    {
        var isSlip = Random.Shared.NextDouble() < slips;
        // The engine knows nothing of the capture game.
        if (match.IsCaptureGame)
            return await simple.Choose(match, isCareless: isSlip);
        var choice = await Ask(player => player.Choose(match));
        return isSlip && choice.IsStone && !match.EndsWithPass ? await simple.Choose(match) : choice;
    }

    public Task<Judgement> Judge(string position, int boardSize, bool isOver = false) =>
        Ask(player => player.Judge(position, boardSize, isOver));

    async Task<T> Ask<T>(Func<IGoPlayer, Task<T>> question)
    {
        IGoPlayer? asked = null;
        try
        {
            if (failures < MostFailures && (asked = engine ??= start()) is not null)
            {
                var answer = await question(asked);
                (failures, HasStoodIn) = (0, false);
                return answer;
            }
        }
        catch (Exception error) when (engine == asked)
        {
            ConsoleLog.Write(LogKind.Error, $"The engine did not answer: {error.Message}");
            failures++;
            Dispose();
        }
        catch (Exception)
        {
            // Sent home while it was thinking, which is no failure of its own.
        }
        HasStoodIn = true;
        return await question(simple);
    }

    /// <summary>Sends the engine home; the next question starts another.</summary>
    public void Dispose()
    {
        engine?.Dispose();
        engine = null;
    }
}
