namespace Mochuan.Runtime;

/// <summary>Carries events whose keys are an enumeration type and a value, so that equal numbers of two enumerations never meet.</summary>
public sealed class EventDispatcher
{
    readonly Dictionary<Enum, List<Action<object?>>> listeners = [];

    public void Add(Enum key, Action<object?> listener)
    {
        if (!listeners.TryGetValue(key, out var list))
            listeners[key] = list = [];
        if (!list.Contains(listener))
            list.Add(listener);
    }

    public void Remove(Enum key, Action<object?> listener) => listeners.GetValueOrDefault(key)?.Remove(listener);

    public bool Has(Enum key) => listeners.GetValueOrDefault(key) is { Count: > 0 };

    /// <summary>Binds a command: a new one is made and executed for each event, or for the first one only.</summary>
    public void Bind<TCommand>(Enum key, bool once = false) where TCommand : ICommand, new()
    {
        void Execute(object? data)
        {
            if (once)
                Remove(key, Execute);
            new TCommand().Execute(data);
        }
        Add(key, Execute);
    }

    public void Dispatch(Enum key, object? data = null)
    {
        if (listeners.TryGetValue(key, out var list))
            foreach (var listener in list.ToArray())
                listener(data);
    }
}

/// <summary>What happens when the event comes that it is bound to.</summary>
public interface ICommand
{
    void Execute(object? data);
}
