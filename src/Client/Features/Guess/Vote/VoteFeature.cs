namespace Mochuan.Client.Features.Guess;

/// <summary>Live rooms whose watchers guess the next move.</summary>
static class VoteFeature
{
    public static void AddTo(FeatureTable client) => client.Route(ServerType.SVR_TYPE_VOTE_SVR_MGR, _ => GuessNextHandService.Process);
}
