namespace Mochuan.Runtime;

/// <summary>Carries components that are shown, hidden and destroyed together.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];
    bool active = true;

    public SceneObject()
    {
        World = World.Current;
        World.Adopt(this);
    }

    public World World { get; }

    public bool IsDestroyed { get; private set; }

    public bool Active
    {
        get => active && !IsDestroyed;
        set
        {
            if (active == value)
                return;
            active = value;
            foreach (var component in components.ToArray())
                component.TellRunning();
        }
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    /// <summary>Destroys the object with its components at the end of the frame.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            World.Mark(this);
    }

    internal void DestroyNow()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        foreach (var component in components.ToArray())
            component.Retire();
        components.Clear();
        World.Release(this);
    }
}
