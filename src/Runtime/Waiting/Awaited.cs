using System.Runtime.CompilerServices;

namespace Mochuan.Runtime;

/// <summary>An answer that is awaited. Completing it runs the waiting code at once, inside the completing call.</summary>
public sealed class Awaited<T> : INotifyCompletion
{
    Action? waiting;
    T result = default!;

    public bool IsCompleted { get; private set; }

    public Awaited<T> GetAwaiter() => this;

    public T GetResult() => IsCompleted
        ? result
        : throw new InvalidOperationException("The answer is not there yet; await it.");

    public void OnCompleted(Action continuation) => waiting += World.Current.ForThisCause(continuation);

    /// <summary>Sets the result; later calls are ignored.</summary>
    public void Complete(T value)
    {
        if (IsCompleted)
            return;
        IsCompleted = true;
        result = value;
        var continuation = waiting;
        waiting = null;
        continuation?.Invoke();
    }
}
