namespace Mochuan.Client.Features.Live;

/// <summary>Takes the messages of the broadcast servers.</summary>
public sealed class BroadcastService : SessionSingleton<BroadcastService>
{
    /// <summary>The live list takes what it asked for from the bus.</summary>
    public void BroadcastSvrMgrProcess(int result, int msgID, byte[]? bytes) =>
        Msgs.Inst.Fire(eEventType.NEW_HALL_ROOMLIST_NETWORK_RSP, result, msgID, bytes ?? []);
}
