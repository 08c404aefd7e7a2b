namespace Mochuan.Runtime;

/// <summary>Base of the classes that exist once in a running client, made on first use.</summary>
/// <remarks>It outlives a logout: whatever holds something of the user's is a <see cref="SessionSingleton{T}"/>.</remarks>
public abstract class SingletonBase<T> where T : SingletonBase<T>, new()
{
    protected SingletonBase() => Init();

    public static T Inst => World.Current.Single<T>();

    /// <summary>Runs once, while the instance is being made.</summary>
    protected virtual void Init() { }
}
