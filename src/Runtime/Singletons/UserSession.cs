namespace Mochuan.Runtime;

/// <summary>The time from one logout to the next. It carries every <see cref="SessionSingleton{T}"/>, and owns what has no other owner.</summary>
public sealed class UserSession : Component
{
    readonly Dictionary<Type, Component> singletons = [];

    public static UserSession Current =>
        World.Current.Single<Holder>().Session ??= new SceneObject(World.Current.Lasting).Add<UserSession>();

    /// <summary>Drops all that belongs to the user. Its singletons are disabled at once; whoever asks for one gets a new one.</summary>
    public static void End()
    {
        var ending = Current.Object;
        ending.Destroy();
        ending.Active = false;
        World.Current.Single<Holder>().Session = null;
    }

    internal T Single<T>() where T : Component, new()
    {
        if (singletons.TryGetValue(typeof(T), out var known))
            return (T)known;
        // Stored before it is created: what it calls then may ask for it already.
        var made = new T();
        singletons.Add(typeof(T), made);
        return Object.Add(made);
    }

    sealed class Holder
    {
        public UserSession? Session { get; set; }
    }
}
