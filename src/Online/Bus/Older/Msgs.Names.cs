namespace Mochuan.Online;

/// <summary>Listeners by the name of an event.</summary>
public sealed partial class Msgs
{
    public void RegMsg(string name, CallBack listener) => Add(arrayListeners, name, listener);

    public void UnRegisterAllOfType(string name) => typedListeners.Remove(name);
}
