using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine;

/// <summary>The threads that think for all games and analyses. Work gets them by its urgency, and one is kept for running games.</summary>
/// <remarks>May be called from any thread. The work runs away from the service's loop and must not touch its state.</remarks>
public sealed class EnginePool : IDisposable
{
    readonly Lock gate = new();
    readonly CancellationTokenSource closing = new();
    readonly PriorityQueue<TaskCompletionSource, (Urgency Urgency, long Ticket)> waiting = new();

    /// <summary>The readers that nobody uses at the moment, by the size of the board.</summary>
    readonly Dictionary<int, Stack<NetReader>> idle = [];
    long lastTicket;
    int busy, busyOutsideGames;

    /// <summary>The most threads at once. One core is left to the window.</summary>
    public int Size
    {
        get;
        set
        {
            lock (gate)
            {
                field = value;
                FillPlaces();
            }
        }
    } = Math.Clamp(Environment.ProcessorCount - 1, 2, 8);

    /// <summary>A thread works on an analysis.</summary>
    public bool IsAnalysing => Volatile.Read(ref busyOutsideGames) > 0;

    /// <summary>Null when the work is cancelled or fails, and when the service ends.</summary>
    public async Task<T?> Run<T>(Urgency urgency, int boardSize, Func<NetReader, CancellationToken, T> work, CancellationToken cancel = default) where T : class
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(cancel, closing.Token);
        if (!await WaitForPlace(urgency, stop.Token).ConfigureAwait(false))
            return null;
        try
        {
            // A thread of its own: the shared ones answer the clients meanwhile.
            return await Task.Factory.StartNew(() => Work(boardSize, reader => work(reader, stop.Token)), stop.Token, TaskCreationOptions.LongRunning, TaskScheduler.Default)
                .ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception error)
        {
            ConsoleLog.Write(LogKind.Error, $"The engine did not answer: {error}");
            return null;
        }
        finally
        {
            LeavePlace(urgency);
        }
    }

    T Work<T>(int boardSize, Func<NetReader, T> work)
    {
        NetReader? reader = null;
        lock (gate)
            if (idle.TryGetValue(boardSize, out var rested))
                rested.TryPop(out reader);
        reader ??= new NetReader(GoNet.TrainedFor(boardSize), boardSize, most: 2);
        try
        {
            return work(reader);
        }
        finally
        {
            lock (gate)
                (idle.TryGetValue(boardSize, out var rested) ? rested : idle[boardSize] = new()).Push(reader);
        }
    }

    async Task<bool> WaitForPlace(Urgency urgency, CancellationToken cancel)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var withdrawal = cancel.Register(() => turn.TrySetCanceled(cancel));
        lock (gate)
        {
            waiting.Enqueue(turn, (urgency, ++lastTicket));
            FillPlaces();
        }
        await turn.Task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        return turn.Task.IsCompletedSuccessfully;
    }

    void LeavePlace(Urgency urgency)
    {
        lock (gate)
        {
            Count(urgency, -1);
            FillPlaces();
        }
    }

    void FillPlaces()
    {
        while (busy < Size && waiting.TryPeek(out _, out var next) && (next.Urgency == Urgency.Game || busyOutsideGames < Size - 1))
            if (waiting.Dequeue().TrySetResult())
                Count(next.Urgency, 1);
    }

    void Count(Urgency urgency, int change)
    {
        busy += change;
        if (urgency != Urgency.Game)
            busyOutsideGames += change;
    }

    public void Dispose() => closing.Cancel();
}
