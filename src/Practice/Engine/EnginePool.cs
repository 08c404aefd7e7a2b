namespace Mochuan.Practice.Engine;

/// <summary>The engine's processes, shared by all games and analyses. They start when needed and end when they have been idle.</summary>
/// <remarks>May be called from any thread. The work runs away from the service's loop and must not touch its state.</remarks>
/// <param name="start">Starts an engine; gives null where none is installed.</param>
public sealed class EnginePool(Func<GnuGo?> start, TimeProvider clock) : IDisposable
{
    /// <summary>After so many failures in a row the engine is left alone for a while, so that no game waits for it at every move.</summary>
    const int MostFailures = 2;

    public static readonly TimeSpan PauseAfterFailures = TimeSpan.FromSeconds(30), IdleLife = TimeSpan.FromSeconds(60);

    readonly Lock gate = new();
    readonly CancellationTokenSource closing = new();
    readonly PriorityQueue<TaskCompletionSource, (Urgency Urgency, long Ticket)> waiting = new();
    readonly List<GnuGo> engines = [];
    readonly Stack<GnuGo> idle = new();
    ITimer? idleTimer;
    long lastTicket, lastFailure;
    int busy, busyOutsideGames, busyAsked, failures;

    public EnginePool() : this(GnuGo.Start, TimeProvider.System) { }

    /// <summary>The most engines at once. One place is kept for running games, and one core for the window.</summary>
    public int Size { get; set; } = Math.Clamp(Environment.ProcessorCount - 1, 2, 8);

    /// <summary>The longest that one piece of work may hold an engine.</summary>
    public TimeSpan TimeLimit { get; set; } = TimeSpan.FromSeconds(20);

    public int Processes
    {
        get
        {
            lock (gate)
                return engines.Count;
        }
    }

    /// <summary>An engine works on an analysis that somebody is waiting for.</summary>
    public bool IsAnswering => Volatile.Read(ref busyAsked) > 0;

    /// <summary>Null when the engine is missing, fails or takes too long, and when the work is cancelled.</summary>
    /// <param name="limit">In place of <see cref="TimeLimit"/>. Waiting for a free engine does not count.</param>
    public async Task<T?> Run<T>(Urgency urgency, Func<GnuGo, Task<T>> work, CancellationToken cancel = default, TimeSpan? limit = null)
        where T : class
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(cancel, closing.Token);
        if (!await WaitForPlace(urgency, stop.Token).ConfigureAwait(false))
            return null;
        GnuGo? engine = null;
        try
        {
            if ((engine = TakeEngine()) is null)
                return null;
            var answer = await work(engine).WaitAsync(limit ?? TimeLimit, stop.Token).ConfigureAwait(false);
            GiveBack(engine);
            return answer;
        }
        catch (Exception error)
        {
            // An engine that refuses an impossible position has not failed.
            Discard(engine, stop.IsCancellationRequested || error is InvalidDataException ? null : error);
            return null;
        }
        finally
        {
            LeavePlace(urgency);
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
        // Always yields: starting a process would hold up the caller's loop.
        await turn.Task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ForceYielding);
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
        if (urgency == Urgency.Asked)
            busyAsked += change;
    }

    GnuGo? TakeEngine()
    {
        lock (gate)
        {
            while (idle.TryPop(out var rested))
            {
                if (rested.IsAlive)
                    return rested;
                End(rested);
            }
            if (failures >= MostFailures && clock.GetElapsedTime(lastFailure) < PauseAfterFailures)
                return null;
        }
        if (start() is not { } started)
            return null;
        lock (gate)
            engines.Add(started);
        return started;
    }

    void GiveBack(GnuGo engine)
    {
        lock (gate)
        {
            failures = 0;
            idle.Push(engine);
            idleTimer?.Dispose();
            idleTimer = clock.CreateTimer(_ => EndIdle(), null, closing.IsCancellationRequested ? TimeSpan.Zero : IdleLife, Timeout.InfiniteTimeSpan);
        }
    }

    /// <summary>An engine cannot be interrupted, so one that was stopped in the middle of its work is ended too.</summary>
    void Discard(GnuGo? engine, Exception? failure)
    {
        lock (gate)
        {
            if (engine is not null)
                End(engine);
            if (failure is null)
                return;
            failures++;
            lastFailure = clock.GetTimestamp();
        }
        ConsoleLog.Write(LogKind.Error, $"The engine did not answer: {failure.Message}");
    }

    void EndIdle()
    {
        lock (gate)
            while (idle.TryPop(out var engine))
                End(engine);
    }

    void End(GnuGo engine)
    {
        if (engines.Remove(engine))
            engine.Dispose();
    }

    public void Dispose()
    {
        closing.Cancel();
        lock (gate)
        {
            idleTimer?.Dispose();
            idle.Clear();
            foreach (var engine in engines.ToArray())
                End(engine);
        }
    }
}
