namespace Mochuan.Runtime;

/// <summary>Carries components and other objects, which are shown, hidden and destroyed with it.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    readonly SceneObject? parent;
    bool active = true, isMarked;

    public SceneObject(SceneObject? parent = null) : this(World.Current, parent ?? World.Current.Scene) { }

    internal SceneObject(World world, SceneObject? parent)
    {
        World = world;
        this.parent = parent;
        parent?.children.Add(this);
    }

    public World World { get; }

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

    void TellRunning()
    {
        foreach (var component in components.ToArray())
            component.TellRunning();
        foreach (var child in children.ToArray())
            child.TellRunning();
    }
}
