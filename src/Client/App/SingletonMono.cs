namespace Mochuan.Client.App;

/// <summary>Base of the classes that exist once and take part in the frame: a component on an object that outlives scene changes.</summary>
public abstract class SingletonMono<T> : Component where T : SingletonMono<T>, new()
{
    public static T Inst
    {
        get
        {
            var holder = World.Current.Single<Holder>();
            return holder.Component ? holder.Component! : holder.Component =
                new SceneObject(typeof(T).FullName!) { Persistent = true }.Add<T>();
        }
    }

    sealed class Holder
    {
        public T? Component { get; set; }
    }
}
