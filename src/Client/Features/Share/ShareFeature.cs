namespace Mochuan.Client.Features.Share;

/// <summary>Sharing links and pictures.</summary>
static class ShareFeature
{
    public static void AddTo(FeatureTable client) => client.Entrances.PageShare = PageShare.Run;
}
