namespace Mochuan.Runtime;

/// <summary>A field for a component that may end before its holder does, such as a window that a singleton has opened.</summary>
public sealed class Held<T> where T : Component
{
    readonly WeakReference<T?> component = new(null);

    /// <summary>Null once the component is gone; it is not kept alive here.</summary>
    public T? Value
    {
        get => component.TryGetTarget(out var held) && !held.IsGone ? held : null;
        set => component.SetTarget(value);
    }
}
