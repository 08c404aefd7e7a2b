namespace Mochuan.Runtime;

/// <summary>Dispatches events to listeners and commands. A key is an enumeration and a value: equal numbers of two enumerations are different keys.</summary>
public sealed class Context
{
    readonly Dictionary<Enum, Action<object?>?> listeners = [];

    /// <summary>A listener that is added twice is called once.</summary>
    public void AddListener(Enum key, Action<object?> listener) => listeners[key] = listeners.GetValueOrDefault(key) - listener + listener;

    public void RemoveListener(Enum key, Action<object?> listener) => listeners[key] = listeners.GetValueOrDefault(key) - listener;

    /// <summary>A new command is made and executed for each event, or for the first one only.</summary>
    public void Bind<TCommand>(Enum key, bool once = false) where TCommand : ICommand, new()
    {
        AddListener(key, Execute);

        void Execute(object? data)
        {
            if (once)
                RemoveListener(key, Execute);
            new TCommand().Execute(data);
        }
    }

    public void Dispatch(Enum key, object? data = null) => listeners.GetValueOrDefault(key)?.Invoke(data);
}
