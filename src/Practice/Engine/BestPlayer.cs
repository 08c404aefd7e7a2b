namespace Mochuan.Practice.Engine;

/// <summary>The engine where it is installed. Where it is missing or gets stuck, our own player answers: no game waits for ever.</summary>
public sealed class BestPlayer(int level) : IGoPlayer
{
    const int FailuresAllowed = 2;

    readonly SimplePlayer simple = new();
    GnuGo? engine;
    int failures;

    /// <summary>The engine knows nothing of the capture game.</summary>
    public Task<Choice> Choose(Match match) => match.IsCaptureGame ? simple.Choose(match) : Ask(player => player.Choose(match));

    public Task<Judgement> Judge(string position, int boardSize, bool isOver = false) =>
        Ask(player => player.Judge(position, boardSize, isOver));

    async Task<T> Ask<T>(Func<IGoPlayer, Task<T>> question)
    {
        if (failures <= FailuresAllowed && (engine ??= GnuGo.Start(level)) is { } asked)
        {
            try
            {
                return await question(asked);
            }
            catch (Exception error) when (engine == asked)
            {
                ConsoleLog.Write(LogKind.Error, $"The engine did not answer: {error.Message}");
                failures++;
                Dispose();
            }
            catch (Exception)
            {
                // Sent home while it was thinking: nobody waits for the answer.
            }
        }
        return await question(simple);
    }

    /// <summary>Sends the engine home; the next question starts another.</summary>
    public void Dispose()
    {
        engine?.Dispose();
        engine = null;
    }
}
