namespace Mochuan.Client.Features.Live;

/// <summary>Games that others play.</summary>
static class LiveFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.BROADCAST_SVR_MGR, _ => BroadcastService.BroadcastSvrMgrProcess);
        client.Route(ServerType.BROADCAST_SVR, head => (result, msgID, bytes) =>
            BroadcastService.BroadcastSvrProcess(result, msgID, bytes, (int)(head.server_id ?? 0)));
        client.Route(ServerType.CHALLENGE_MGR, _ => ChallengeService.Process);
        client.Route(ServerType.CHAMPION_SVR, _ => ChampionSvrService.Process);
        client.Screen(SceneType.GrandstandScene, () => new LivePage());
        client.SignedIn += ChampionSvrCommand.GetGiftConfigRequest;
        client.Entrances.LiveRoom = key => BroadcastCommand.Inst.JumpToLive(key);
    }
}
