namespace Mochuan.Runtime;

/// <summary>The objects of the world, and the order in which their components run.</summary>
public sealed partial class World
{
    readonly List<SceneObject> objects = [];
    readonly List<Component> components = [];
    readonly List<Component> notStarted = [];
    readonly List<SceneObject> marked = [];

    internal void Adopt(SceneObject sceneObject) => objects.Add(sceneObject);

    internal void Release(SceneObject sceneObject) => objects.Remove(sceneObject);

    internal void Enlist(Component component)
    {
        components.Add(component);
        notStarted.Add(component);
    }

    internal void Mark(SceneObject doomed) => marked.Add(doomed);

    void StartComponents()
    {
        // Starting one may create others: they start in the same pass.
        for (var i = 0; i < notStarted.Count; i++)
        {
            var component = notStarted[i];
            if (component.IsDestroyed || !component.IsRunning)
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
            try
            {
                call(component);
            }
            catch (Exception error)
            {
                ConsoleLog.Write(LogKind.Exception, error.ToString());
            }
        }
    }

    void DestroyMarked()
    {
        foreach (var doomed in marked.ToArray())
            doomed.DestroyNow();
        marked.Clear();
        components.RemoveAll(component => component.IsDestroyed);
    }
}
