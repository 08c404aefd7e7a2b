namespace Mochuan.Online.Net;

public sealed partial class QgwNetEvents
{
    /// <summary>Stays for every later message with the same server type and id, until another takes its place.</summary>
    public void SetCallback<T>(int servertype, int msgid, Action<int, T?> callback) where T : class, IExtensible =>
        Callbacks[(servertype, msgid)] = (result, bytes) =>
            callback(result, result == 0 ? NetMessage.DecodeProto<T>(bytes) : null);
}
