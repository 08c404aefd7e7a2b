namespace Mochuan.Runtime;

/// <summary>The objects of the world, changes of the scene, and the order in which components run.</summary>
public sealed partial class World
{
    readonly List<Component> components = [];
    readonly List<Component> notStarted = [];
    readonly Queue<SceneObject> marked = [];

    /// <summary>Carries every object that was given no other parent.</summary>
    public SceneObject Scene { get; private set; }

    /// <summary>Carries the objects that outlive a change of the scene.</summary>
    public SceneObject Lasting { get; }

    /// <summary>Begins an empty scene. The objects of the former one stop at once and go at the end of the frame.</summary>
    public void LoadScene()
    {
        var former = Scene;
        Scene = new SceneObject(this, null);
        former.Active = false;
        former.Destroy();
    }

    internal void Register(Component component)
    {
        components.Add(component);
        notStarted.Add(component);
    }

    internal void Mark(SceneObject sceneObject) => marked.Enqueue(sceneObject);

    void StartComponents()
    {
        // Starting one may create others: they start in the same pass.
        for (var i = 0; i < notStarted.Count; i++)
        {
            var component = notStarted[i];
            if (!component.IsRunning)
                continue;
            component.IsStarted = true;
            Guard(component.OnStarted);
        }
        notStarted.RemoveAll(component => component.IsStarted || component.IsDestroyed);
    }

    void ForEachRunning(Action<Component> call)
    {
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsStarted || !component.IsRunning)
                continue;
            Doing = component.GetType();
            try
            {
                call(component);
            }
            catch (Exception error)
            {
                Fault(error.ToString());
            }
        }
    }

    void DestroyMarked()
    {
        // Destroying one may mark others: they are destroyed in the same pass.
        while (marked.TryDequeue(out var sceneObject))
            sceneObject.DestroyNow();
        if (components.RemoveAll(component => component.IsDestroyed) > 0)
            DropEndedCalls();
    }
}
