namespace Mochuan.Client.Features.Lad;

/// <summary>The question library with its nine towers, the problems that users make, and bounties on both.</summary>
static class LibraryFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_LD_SVR, _ => LADNetEvents.Dispatch);
        client.Screen(SceneType.LADQuestionListScene, () => new LADListView());
        client.Screen(SceneType.LADQuestionScene, () => new LADView());
        client.Link(LADShare.OpenLink);
    }
}
