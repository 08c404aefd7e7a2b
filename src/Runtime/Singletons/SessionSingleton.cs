namespace Mochuan.Runtime;

/// <summary>Base of the classes that exist once for the signed-in user: made on first use, dropped at logout with all that they started.</summary>
public abstract class SessionSingleton<T> : Component where T : SessionSingleton<T>, new()
{
    public static T Inst => UserSession.Current.Single<T>();
}
