using System.Reflection;
using System.Runtime.CompilerServices;
using Avalonia.Threading;

namespace Mochuan.Tests.Endurance;

/// <summary>Notes every screen and window that is shown, without keeping it alive.</summary>
sealed class ViewWatch
{
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly List<WeakReference<StageView>> views = [];

    /// <summary>The classes of all screens, windows and panels that the client has.</summary>
    public static IEnumerable<string> All => typeof(StageView).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(StageView)))
        .Select(type => type.Name)
        .Order();

    public SortedSet<string> Seen { get; } = [];

    /// <summary>Listens in the current world.</summary>
    public void Listen() => Msgs.Inst.Reg(eEventType.ON_SHOW_APPUI, data =>
    {
        views.Add(new((StageView)data[0]));
        Seen.Add(data[0].GetType().Name);
    });

    /// <summary>The survivors after a second of real time: the toolkit watches each press for a moment, in case it is held.</summary>
    public List<Survivor> Survivors(TestClient client, TestClock clock)
    {
        var end = clock.Now + TimeSpan.FromSeconds(1);
        client.Until(() => clock.Now > end);
        // The toolkit's timers fire only behind a job.
        Dispatcher.UIThread.Post(() => { });
        client.Tick();
        return Survivors(client.World);
    }

    /// <summary>The closed views that survive a collection, each with the fields that lead to it.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public List<Survivor> Survivors(World world)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        var closed = views.Select(view => view.TryGetTarget(out var alive) ? alive : null)
            .OfType<StageView>().Where(view => view.IsDestroyed).ToList();
        if (closed.Count == 0)
            return [];
        var holders = Holders(new object?[] { world }.Concat(StaticValues()).ToArray());
        return [.. closed.Select(view => new Survivor(view.GetType().Name, PathTo(view, holders)))];
    }

    static IEnumerable<object?> StaticValues() => new[] { typeof(StageView), typeof(Msgs) }.SelectMany(type => type.Assembly.GetTypes())
        .Where(type => !type.ContainsGenericParameters)
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(field => !field.FieldType.IsValueType)
        .Select(field => field.GetValue(null));

    static string PathTo(object kept, Dictionary<object, (object Holder, string Field)> holders)
    {
        var fields = new Stack<string>();
        for (; holders.TryGetValue(kept, out var link); kept = link.Holder)
            fields.Push(link.Field);
        return fields.Count > 0 ? string.Join(" > ", fields) : "the toolkit, a timer or a running task";
    }

    /// <summary>For everything that the root keeps alive, its holder on the shortest way there.</summary>
    static Dictionary<object, (object Holder, string Field)> Holders(object root)
    {
        var holders = new Dictionary<object, (object, string)>(ReferenceEqualityComparer.Instance);
        var open = new Queue<object>([root]);
        while (open.TryDequeue(out var holder))
            foreach (var (field, held) in HeldBy(holder))
                if (held is not (null or string or MemberInfo or Pointer) && !held.GetType().IsPrimitive
                    && held != root && holders.TryAdd(held, (holder, field)))
                    open.Enqueue(held);
        return holders;
    }

    static IEnumerable<(string Field, object? Held)> HeldBy(object holder)
    {
        if (holder is Array array && !array.GetType().GetElementType()!.IsPrimitive)
            foreach (var item in array)
                yield return ("[]", item);
        for (var type = holder.GetType(); type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                yield return ($"{type.Name}.{field.Name}", field.GetValue(holder));
    }

    public sealed record Survivor(string View, string KeptBy);
}
