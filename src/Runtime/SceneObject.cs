namespace Mochuan.Runtime;

/// <summary>Carries components and other objects, which are shown, hidden and destroyed with it.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    readonly SceneObject? parent;
    bool active = true, isMarked;

    public SceneObject(string name = "", SceneObject? parent = null) : this(World.Current, name, parent ?? World.Current.Scene) { }

    internal SceneObject(World world, string name, SceneObject? parent)
    {
        World = world;
        Name = name;
        this.parent = parent;
        parent?.children.Add(this);
    }

    public World World { get; }

    public string Name { get; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Destroyed, or to be destroyed at the end of this frame.</summary>
    public bool IsGone => isMarked || IsDestroyed || parent?.IsGone == true;

    /// <summary>True only while every object above is active too.</summary>
    public bool Active
    {
        get => active && !IsDestroyed && parent?.Active != false;
        set
        {
            active = value;
            TellRunning();
        }
    }

    /// <summary>False for an object that is null or destroyed.</summary>
    public static implicit operator bool(SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    /// <summary>The first component of this class or interface, here or further down.</summary>
    public T? Find<T>() where T : class => WithAllBelow().SelectMany(found => found.components).OfType<T>().FirstOrDefault();

    /// <summary>The first object, here or further down, whose path ends in this name or path ("Parent/Child"). Inactive ones count.</summary>
    public SceneObject? Find(string path) => WithAllBelow().FirstOrDefault(found => found.IsAt(path.Split('/')));

    /// <summary>Hands an operation that a text names to every component that takes such calls.</summary>
    public void Send(string operation, object? argument = null)
    {
        foreach (var receiver in components.OfType<ICalledByName>().ToArray())
            World.Guard(() => receiver.Call(operation, argument));
    }

    /// <summary>Destroys the object with all that it carries at the end of the frame.</summary>
    public void Destroy()
    {
        isMarked = true;
        World.Mark(this);
    }

    internal void DestroyNow()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        foreach (var child in children.ToArray())
            child.DestroyNow();
        foreach (var component in components.ToArray())
            component.RunDestroy();
        components.Clear();
        parent?.children.Remove(this);
    }

    IEnumerable<SceneObject> WithAllBelow() => children.SelectMany(child => child.WithAllBelow()).Prepend(this);

    bool IsAt(ReadOnlySpan<string> path) => Name == path[^1] && (path.Length == 1 || parent?.IsAt(path[..^1]) == true);

    void TellRunning()
    {
        foreach (var component in components.ToArray())
            component.TellRunning();
        foreach (var child in children.ToArray())
            child.TellRunning();
    }
}
