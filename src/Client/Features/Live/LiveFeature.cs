namespace Mochuan.Client.Features.Live;

/// <summary>Games that others play.</summary>
static class LiveFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.BROADCAST_SVR_MGR, _ => BroadcastService.BroadcastSvrMgrProcess);
        client.Route(ServerType.BROADCAST_SVR, head => (result, msgID, bytes) =>
            BroadcastService.BroadcastSvrProcess(result, msgID, bytes, (int)(head.server_id ?? 0)));
        client.Route(ServerType.CHAMPION_SVR, _ => ChampionSvrService.Process);
        client.Screen(SceneType.GrandstandScene, () => new LivePage());
        client.SignedIn += ChampionSvrCommand.GetGiftConfigRequest;
        client.Entrances.LiveRoom = key => BroadcastCommand.Inst.JumpToLive(key);
        client.Entrances.LiveRoomFromGame = key => BroadcastCommand.Inst.JumpToLive(key, force: true);
        client.Entrances.RoomForSupport = EnterRoomForSupport;
    }

    static async void EnterRoomForSupport(Component from, int kind)
    {
        var answer = await BroadcastCommand.Inst.GetFinishTaskRoomRequest(from, kind).Quietly();
        if (answer.IsSilent)
            Tips.TellNoAnswer();
        else if (answer.Reply?.broadcast_room_info?.room_info.room_key is { } key)
            BroadcastCommand.Inst.JumpToLive(key);
        else
            SceneBottomFunctionHandler.MainClickHandler();
    }
}
