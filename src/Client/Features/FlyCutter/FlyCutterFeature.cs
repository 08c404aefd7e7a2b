namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Go on 11 lines in which some turns have two or three stones, played for coins.</summary>
static class FlyCutterFeature
{
    public static void AddTo(FeatureTable client) => client.Route(ServerType.CHALLENGE_MGR, _ => ChallengeService.Process);
}
