using Mochuan.Practice.Engine;

namespace Mochuan.Tests.Practice;

public sealed class EnginePoolTests : IDisposable
{
    readonly EnginePool engines = new() { Size = 2 };

    [Fact]
    public async Task A_game_never_waits_for_analyses_and_an_asked_one_passes_those_in_the_background()
    {
        Work first = Ask(Urgency.Background), second = Ask(Urgency.Background), asked = Ask(Urgency.Asked), game = Ask(Urgency.Game);
        await Task.WhenAll(first.Begun.Task, game.Begun.Task);
        await game.Finish();
        Assert.False(second.Begun.Task.IsCompleted || asked.Begun.Task.IsCompleted);

        await first.Finish();
        Assert.Same(asked.Begun.Task, await Task.WhenAny(asked.Begun.Task, second.Begun.Task));
        await asked.Finish();
        await second.Finish();
    }

    [Fact]
    public async Task Cancelled_work_frees_its_place()
    {
        for (var round = 0; round < 3; round++)
        {
            Work running = Ask(Urgency.Asked), waiting = Ask(Urgency.Asked);
            await running.Begun.Task;
            await waiting.Stop.CancelAsync();
            await running.Stop.CancelAsync();
            Assert.All(await Task.WhenAll(running.Result, waiting.Result), Assert.Null);
            Assert.False(waiting.Begun.Task.IsCompleted);
        }
        Assert.NotNull(await Ask(Urgency.Asked).Finish());
    }

    public void Dispose() => engines.Dispose();

    Work Ask(Urgency urgency) => new(engines, urgency);

    /// <summary>Holds a thread until it is told to finish.</summary>
    sealed class Work
    {
        readonly TaskCompletionSource<string> end = new();

        public Work(EnginePool engines, Urgency urgency) => Result = engines.Run(urgency, 9, (_, stop) =>
        {
            Begun.SetResult();
            end.Task.Wait(stop);
            return end.Task.Result;
        }, Stop.Token);

        public TaskCompletionSource Begun { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public CancellationTokenSource Stop { get; } = new();

        public Task<string?> Result { get; }

        public Task<string?> Finish()
        {
            end.SetResult("done");
            return Result;
        }
    }
}
