using Common;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>Takes the messages of the gateway to the services of the features, and to the callbacks that came with a request.</summary>
public sealed class QgwNetEvents
{
    /// <summary>How a service takes a message: a result other than 0 comes without a body.</summary>
    public delegate void Service(int result, int msgid, byte[]? bytes);

    /// <summary>Who gets the replies and pushes of each server type.</summary>
    static readonly Dictionary<int, Func<QGWHead, Service>> services = new()
    {
        [ServerType.SVR_TYPE_ONLINE_PUSH_SVR] = _ => OnlinePushSvrService.Inst.OnlinePushSvrServiceProcess,
        [ServerType.ONLINE_STATE_SVR] = head => (result, msgid, bytes) =>
            OnlineSvrService.Inst.OnlineSvrServiceProcess(result, msgid, bytes, (int)(head.server_id ?? 0)),
        [ServerType.CHAT_SVR_MGR] = _ => NewGameChatMGRNetEvents.Inst.Process,
        [ServerType.CHAT_SVR] = _ => NewGameChatNetEvents.Inst.Process,
        [ServerType.SVR_TYPE_HomePageSvr] = _ => MainPageService.Inst.Process,
        [ServerType.BROADCAST_SVR_MGR] = _ => BroadcastService.Inst.BroadcastSvrMgrProcess,
        [ServerType.GAME_SVR_MGR] = _ => GameSvrMgrService.Inst.GameSvrMgrProcess,
        [ServerType.GAME_SVR] = _ => GameSvrService.Inst.GameSvrProcess,
        [ServerType.AI_SVR] = _ => AiChessService.Inst.Process,
    };

    readonly Dictionary<(int ServerType, int MessageId), Action<int, byte[]?>> Callbacks = [];

    /// <summary>Stays for every later message with the same server type and id, until another takes its place.</summary>
    public void SetCallback<T>(int servertype, int msgid, Action<int, T?> callback) where T : class, IExtensible =>
        Callbacks[(servertype, msgid)] = (result, bytes) =>
            callback(result, result == 0 ? NetMessage.DecodeProto<T>(bytes) : null);

    public void onReceiveQgwMessage(int result, QGWHead head, byte[]? bytes)
    {
        var (serverType, messageId) = ((int)(head.server_type ?? 0), (int)(head.message_id ?? 0));
        if (result != 0)
            Log.Error($"onReceiveQgwMessage result: {result} gamesvrType: {serverType} msgid: {messageId}");
        if (services.TryGetValue(serverType, out var service))
            service(head)(result, messageId, bytes);
        if (Callbacks.TryGetValue((serverType, messageId), out var callback))
            callback(result, bytes);
    }
}
