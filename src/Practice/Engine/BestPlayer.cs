namespace Mochuan.Practice.Engine;

/// <summary>The engine where it is installed, and our own player from the moment the engine fails: no game waits for ever.</summary>
public sealed class BestPlayer(int level) : IGoPlayer
{
    readonly SimplePlayer simple = new();
    IGoPlayer? engine;
    bool isStarted;

    public Task<Choice> Choose(Game.Match match) => WithEngine(player => player.Choose(match));

    public Task<Judgement> Judge(string position, int boardSize) => WithEngine(player => player.Judge(position, boardSize));

    async Task<T> WithEngine<T>(Func<IGoPlayer, Task<T>> ask)
    {
        if (!isStarted)
            engine = GnuGo.Start(level);
        isStarted = true;
        if (engine is not { } running)
            return await ask(simple);
        try
        {
            return await ask(running);
        }
        catch (Exception error)
        {
            ConsoleLog.Write(LogKind.Error, $"The engine is left out from now on: {error.Message}");
            engine = null;
            running.Dispose();
            return await ask(simple);
        }
    }

    public void Dispose() => engine?.Dispose();
}
