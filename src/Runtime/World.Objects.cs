namespace Mochuan.Runtime;

/// <summary>The objects of the world, the order in which their components run, and scene changes.</summary>
public sealed partial class World
{
    readonly List<SceneObject> topObjects = [];
    readonly List<Component> components = [];
    readonly List<Component> notStarted = [];
    readonly List<SceneObject> marked = [];
    readonly Dictionary<string, Action> scenes = [];

    /// <summary>Objects without a parent.</summary>
    public IReadOnlyList<SceneObject> TopObjects => topObjects;

    public string SceneName { get; private set; } = "";

    /// <summary>Names a scene and the code that makes its objects.</summary>
    public void AddScene(string name, Action build) => scenes[name] = build;

    /// <summary>Replaces every object that is not persistent by those of another scene, on the next frame.</summary>
    public void LoadScene(string name, Action? loaded = null)
    {
        if (!scenes.TryGetValue(name, out var build))
        {
            ConsoleLog.Write(LogKind.Error, $"There is no scene {name}");
            return;
        }
        Post(() =>
        {
            foreach (var old in topObjects.Where(top => !top.Persistent).ToArray())
                old.DestroyNow();
            SceneName = name;
            build();
            loaded?.Invoke();
        });
    }

    /// <summary>The first object with this name or path ("Parent/Child"), inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var cut = path.IndexOf('/');
        var first = cut < 0 ? path : path[..cut];
        foreach (var top in topObjects)
        {
            var found = top.Name == first ? top : top.Find(first);
            if (found is not null)
                return cut < 0 ? found : found.Find(path[(cut + 1)..]);
        }
        return null;
    }

    public T? FindComponent<T>() where T : class => components.OfType<T>().FirstOrDefault();

    internal void Adopt(SceneObject top) => topObjects.Add(top);

    internal void Release(SceneObject top) => topObjects.Remove(top);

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
