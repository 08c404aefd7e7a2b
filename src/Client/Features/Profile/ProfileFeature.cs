namespace Mochuan.Client.Features.Profile;

/// <summary>Players' pages, follows and blocks, the avatar, help and feedback.</summary>
static class ProfileFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Entrances.Profile = PeopleInfomationController.OpenInformationViewByData;
        client.Entrances.StoreReview = StationCommentView.CheckPromptAppStoreReview;
    }
}
