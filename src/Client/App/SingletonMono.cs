namespace Mochuan.Client.App;

/// <summary>Base of the classes that exist once and take part in the frame: a component on an object of its own, which lives as long as the client.</summary>
public abstract class SingletonMono<T> : Component where T : SingletonMono<T>, new()
{
    public static T Inst => World.Current.Single<Holder>().Component ??= new SceneObject().Add<T>();

    sealed class Holder
    {
        public T? Component { get; set; }
    }
}
