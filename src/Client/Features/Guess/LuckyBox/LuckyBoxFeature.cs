namespace Mochuan.Client.Features.Guess;

/// <summary>Gifts in live rooms earn lucky boxes, which take part in a draw.</summary>
static class LuckyBoxFeature
{
    public static void AddTo(FeatureTable client) => client.Route(ServerType.SVR_TYPE_LUCKY_BOX_SVR_MGR, _ => LuckyBoxService.Process);
}
