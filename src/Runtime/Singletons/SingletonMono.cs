namespace Mochuan.Runtime;

/// <summary>Base of the classes that exist once and take part in the frame: a component on an object that outlives the scenes.</summary>
public abstract class SingletonMono<T> : Component where T : SingletonMono<T>, new()
{
    public static T Inst
    {
        get
        {
            var holder = World.Current.Single<Holder>();
            // Stored before OnCreated runs, which may call code that asks for this instance.
            return holder.Component is { IsDestroyed: false } known
                ? known
                : new SceneObject(World.Current.Lasting).Add(holder.Component = new T());
        }
    }

    sealed class Holder
    {
        public T? Component { get; set; }
    }
}
