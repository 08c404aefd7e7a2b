namespace Mochuan.Online;

/// <summary>A listener of the bus that takes an object array.</summary>
public delegate void CallBack(object[] data);

/// <summary>The bus between parts that do not call each other. Listeners register under a name, an enumerator's or any text.</summary>
/// <remarks>Object-array listeners and typed listeners have separate name spaces.</remarks>
public sealed partial class Msgs : SingletonBase<Msgs>
{
    readonly Dictionary<string, List<Delegate>> arrayListeners = new(StringComparer.Ordinal);
    readonly Dictionary<string, List<Delegate>> typedListeners = new(StringComparer.Ordinal);

    public void Reg(eEventType id, CallBack listener) => Add(arrayListeners, id.ToString(), listener);

    public void UnReg(eEventType id, CallBack listener) => Remove(arrayListeners, id.ToString(), listener);

    public void UnReg(string name, CallBack listener) => Remove(arrayListeners, name, listener);

    public void Fire(eEventType id, params object[] data) => SendMsg(id.ToString(), data);

    public void SendMsg(string name, params object[] data)
    {
        foreach (var listener in Listeners(arrayListeners, name))
            ((CallBack)listener)(data);
    }

    /// <summary>Adds a typed listener: an <see cref="Action"/> with up to four arguments.</summary>
    public void Register(Enum id, Delegate listener) => Register(id.ToString(), listener);

    public void Register(string name, Delegate listener) => Add(typedListeners, name, listener);

    public void UnRegister(Enum id, Delegate listener) => UnRegister(id.ToString(), listener);

    public void UnRegister(string name, Delegate listener) => Remove(typedListeners, name, listener);

    public bool EventContainKey(string name) => typedListeners.ContainsKey(name);

    /// <summary>Calls the listeners whose argument types are exactly these; the others are passed over.</summary>
    public void Send(Enum id) => Send(id.ToString());

    public void Send(string name) => Call<Action>(name, listener => listener());

    public void Send<T>(Enum id, T value) => Send(id.ToString(), value);

    public void Send<T>(string name, T value) => Call<Action<T>>(name, listener => listener(value));

    public void Send<T1, T2>(Enum id, T1 first, T2 second) => Send(id.ToString(), first, second);

    public void Send<T1, T2>(string name, T1 first, T2 second) => Call<Action<T1, T2>>(name, listener => listener(first, second));

    public void Send<T1, T2, T3>(Enum id, T1 first, T2 second, T3 third) => Send(id.ToString(), first, second, third);

    public void Send<T1, T2, T3>(string name, T1 first, T2 second, T3 third) =>
        Call<Action<T1, T2, T3>>(name, listener => listener(first, second, third));

    public void Send<T1, T2, T3, T4>(Enum id, T1 first, T2 second, T3 third, T4 fourth) => Send(id.ToString(), first, second, third, fourth);

    public void Send<T1, T2, T3, T4>(string name, T1 first, T2 second, T3 third, T4 fourth) =>
        Call<Action<T1, T2, T3, T4>>(name, listener => listener(first, second, third, fourth));

    void Call<TListener>(string name, Action<TListener> call) where TListener : Delegate
    {
        foreach (var listener in Listeners(typedListeners, name))
            if (listener.GetType() == typeof(TListener))
                call((TListener)listener);
    }

    static void Add(Dictionary<string, List<Delegate>> map, string name, Delegate listener)
    {
        if (!map.TryGetValue(name, out var list))
            map[name] = list = [];
        if (!list.Contains(listener))
            list.Add(listener);
    }

    static void Remove(Dictionary<string, List<Delegate>> map, string name, Delegate listener) =>
        map.GetValueOrDefault(name)?.Remove(listener);

    /// <summary>The listeners of a name as they are called: one added meanwhile still gets its turn, one removed does not.</summary>
    static IEnumerable<Delegate> Listeners(Dictionary<string, List<Delegate>> map, string name)
    {
        if (!map.TryGetValue(name, out var list))
            yield break;
        var called = new List<Delegate>(list.Count);
        for (var i = 0; i < list.Count; i++)
        {
            var listener = list[i];
            if (called.Contains(listener))
                continue;
            called.Add(listener);
            yield return listener;
            // A listener may remove itself while it is called: the next one must not be skipped.
            if (i >= list.Count || !ReferenceEquals(list[i], listener))
                i = -1;
        }
    }
}
