namespace Mochuan.Runtime;

/// <summary>A part of a scene object that takes part in the frame. Everything it starts ends with it.</summary>
public abstract class Component
{
    bool wasRunning;
    Action? undo;

    public SceneObject Object { get; private set; } = null!;

    public World World { get; private set; } = null!;

    public bool IsDestroyed { get; private set; }

    /// <summary>Destroyed, or to be destroyed at the end of this frame: no reply and no event is meant for it any more.</summary>
    public bool IsGone => Object is { IsGone: true };

    internal bool IsStarted { get; set; }

    /// <summary>Gets frames: its object is active.</summary>
    public bool IsRunning => !IsDestroyed && Object.Active;

    /// <summary>False for a component that is null or destroyed.</summary>
    public static implicit operator bool(Component? component) => component is { IsDestroyed: false };

    /// <summary>Inside the call that creates the component.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first frame; every component of the scene is created by then.</summary>
    protected internal virtual void OnStarted() { }

    /// <summary>Every 25 ms of game time; several may fall in one frame.</summary>
    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnPaused(bool paused) { }

    public Routine Run(IEnumerator<Wait?> steps) => World.Run(this, steps);

    /// <summary>Calls the action after so many seconds of game time.</summary>
    public DelayedCall Delay(double seconds, Action action) => World.Delay(this, seconds, null, action);

    /// <summary>Calls the action after the first delay and then again and again.</summary>
    public DelayedCall Repeat(double first, double every, Action action) => World.Delay(this, first, every, action);

    /// <summary>Undoes, after <see cref="OnDestroyed"/>, what was set up elsewhere for this component.</summary>
    public void WhenDestroyed(Action action) => undo += action;

    internal void Attach(SceneObject owner)
    {
        Object = owner;
        World = owner.World;
        World.Register(this);
        World.Guard(OnCreated);
        TellRunning();
    }

    internal void TellRunning()
    {
        if (IsRunning == wasRunning)
            return;
        wasRunning = !wasRunning;
        World.Guard(wasRunning ? OnEnabled : OnDisabled);
    }

    internal void RunDestroy()
    {
        IsDestroyed = true;
        TellRunning();
        World.Guard(OnDestroyed);
        World.Guard(undo);
    }
}
