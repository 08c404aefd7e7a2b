namespace Mochuan.Runtime;

/// <summary>A named object of the scene: carries components and children.</summary>
public sealed class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool active = true;

    public SceneObject(string name, SceneObject? parent = null)
    {
        World = World.Current;
        Name = name;
        Parent = parent;
        if (parent is null)
            World.Adopt(this);
        else
            parent.children.Add(this);
    }

    public World World { get; }

    public string Name { get; set; }

    public SceneObject? Parent { get; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Survives a change of the scene.</summary>
    public bool Persistent { get; set; }

    public bool IsDestroyed { get; private set; }

    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            TellRunning();
        }
    }

    public bool IsActiveInScene => active && !IsDestroyed && (Parent?.IsActiveInScene ?? true);

    /// <summary>False for an object that is absent or destroyed.</summary>
    public static implicit operator bool(SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    public T? Get<T>() where T : class => components.OfType<T>().FirstOrDefault();

    /// <summary>The first such component on this object or below it.</summary>
    public T? GetBelow<T>() where T : class =>
        Get<T>() ?? children.Select(child => child.GetBelow<T>()).FirstOrDefault(found => found is not null);

    /// <summary>The child with this name or path, at any depth, inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var cut = path.IndexOf('/');
        if (cut >= 0)
            return Find(path[..cut])?.Find(path[(cut + 1)..]);
        return children.Find(child => child.Name == path)
            ?? children.Select(child => child.Find(path)).FirstOrDefault(found => found is not null);
    }

    /// <summary>Calls the operation that a text names on every component that has it.</summary>
    public void Send(string operation, object? argument = null)
    {
        foreach (var component in components.ToArray())
            World.Guard(() => component.Call(operation, argument));
    }

    /// <summary>Destroys the object with everything below it at the end of the frame.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            World.Mark(this);
    }

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        foreach (var child in children.ToArray())
            child.DestroyNow();
        IsDestroyed = true;
        foreach (var component in components.ToArray())
            component.Retire();
        components.Clear();
        if (Parent is null)
            World.Release(this);
        else
            Parent.children.Remove(this);
    }

    internal void Forget(Component component) => components.Remove(component);

    void TellRunning()
    {
        foreach (var component in components.ToArray())
            component.TellRunning();
        foreach (var child in children.ToArray())
            child.TellRunning();
    }
}
