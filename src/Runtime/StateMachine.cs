namespace Mochuan.Runtime;

/// <summary>Named states with an optional duration and a next state. Whoever owns it calls <see cref="Step"/>.</summary>
public sealed class StateMachine<TState> where TState : notnull
{
    readonly Dictionary<TState, State> states = [];
    State? current;
    double? startedAt;

    public TState Current { get; private set; } = default!;

    public StateMachine<TState> Add(TState name, Action? enter = null, Action? leave = null, Action? step = null)
    {
        states[name] = new State(enter, leave, step, null, default!);
        return this;
    }

    /// <summary>A state that goes over to the next one when it has lasted so many seconds.</summary>
    public StateMachine<TState> Add(
        TState name, double duration, TState next, Action? enter = null, Action? leave = null, Action? step = null)
    {
        states[name] = new State(enter, leave, step, duration, next);
        return this;
    }

    /// <summary>Leaves the current state and enters this one, also when it is the current one.</summary>
    public void Set(TState name) => Set(name, since: null);

    /// <summary>A state's age counts from the first step after it was entered, or from the step in which the former one ran out.</summary>
    public void Step(double now)
    {
        if (current is null)
            return;
        startedAt ??= now;
        current.Step?.Invoke();
        if (current.Duration is not { } duration || startedAt is not { } since || now - since < duration)
            return;
        Set(current.Next, now);
    }

    void Set(TState name, double? since)
    {
        current?.Leave?.Invoke();
        current = states[name];
        Current = name;
        // First, since entering may lead on to another state, which has an age of its own.
        startedAt = since;
        current.Enter?.Invoke();
    }

    sealed record State(Action? Enter, Action? Leave, Action? Step, double? Duration, TState Next);
}
