namespace Mochuan.Client.Features.Live;

/// <summary>Games that others play.</summary>
static class LiveFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.BROADCAST_SVR_MGR, _ => BroadcastService.Inst.BroadcastSvrMgrProcess);
    }
}
