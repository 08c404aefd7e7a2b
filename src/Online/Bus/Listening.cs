namespace Mochuan.Online;

/// <summary>Listeners of the bus that end with their component. A hidden component still hears.</summary>
public static class Listening
{
    /// <summary>Hears what is sent with <see cref="Msgs.Fire"/>.</summary>
    public static void Listen(this Component owner, eEventType id, CallBack handler)
    {
        var bus = Msgs.Inst;
        CallBack listener = data =>
        {
            if (!owner.IsGone)
                handler(data);
        };
        bus.Reg(id, listener);
        owner.WhenDestroyed(() => bus.UnReg(id, listener));
    }

    /// <summary>Hears what is sent with Send and no value.</summary>
    public static void Listen(this Component owner, WEventType id, Action handler) => Register(owner, id, () =>
    {
        if (!owner.IsGone)
            handler();
    });

    /// <summary>Hears what is sent with Send and a value of exactly this type: a <see cref="WEventType"/>, or a transit message's body.</summary>
    /// <remarks>Several values travel as one tuple or record.</remarks>
    public static void Listen<T>(this Component owner, Enum id, Action<T> handler) => Register(owner, id, (T value) =>
    {
        if (!owner.IsGone)
            handler(value);
    });

    static void Register(Component owner, Enum id, Delegate listener)
    {
        var bus = Msgs.Inst;
        bus.Register(id, listener);
        owner.WhenDestroyed(() => bus.UnRegister(id, listener));
    }
}
