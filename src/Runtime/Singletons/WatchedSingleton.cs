namespace Mochuan.Runtime;

/// <summary>A <see cref="SessionSingleton{T}"/> whose state is on screens, which hear of its changes while they are open.</summary>
public abstract class WatchedSingleton<T> : SessionSingleton<T> where T : WatchedSingleton<T>, new()
{
    event Action? Changed;

    public void TellChange() => World.Guard(Changed);

    /// <summary>Runs the action after every change while its owner lives.</summary>
    public void WhenChanged(Component owner, Action action)
    {
        Action listener = () =>
        {
            if (!owner.IsGone)
                action();
        };
        Changed += listener;
        owner.WhenDestroyed(() => Changed -= listener);
    }

    /// <summary>Runs the action now, too.</summary>
    public void Watch(Component owner, Action show)
    {
        WhenChanged(owner, show);
        show();
    }
}
