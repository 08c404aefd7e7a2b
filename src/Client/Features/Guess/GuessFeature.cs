namespace Mochuan.Client.Features.Guess;

/// <summary>Coins staked on the players of a game.</summary>
static class GuessFeature
{
    public static void AddTo(FeatureTable client) =>
        client.Route(ServerType.SVR_TYPE_SUPPORT_SVR_MGR, _ => LiveSupportService.ProcessSupportSvrMgrRespone);
}
