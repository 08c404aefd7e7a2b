namespace Mochuan.Client.Features;

/// <summary>The one list of the features, in their order: each uses only those after it.</summary>
static class FeatureList
{
    public static void AddTo(FeatureTable client)
    {
        Home.HomeFeature.AddTo(client);
        Records.RecordsFeature.AddTo(client);
        Live.LiveFeature.AddTo(client);
        Live.LuckyBoxFeature.AddTo(client);
        Profile.ProfileFeature.AddTo(client);
        Tasks.TasksFeature.AddTo(client);
        Modes.ModesFeature.AddTo(client);
        Invitations.InvitationsFeature.AddTo(client);
        Play.PlayFeature.AddTo(client);
        Ai.AiFeature.AddTo(client);
        AiCoach.AiCoachFeature.AddTo(client);
        ChessBook.ChessBookFeature.AddTo(client);
        FlyCutter.FlyCutterFeature.AddTo(client);
        Lad.LadFeature.AddTo(client);
        Guess.VoteFeature.AddTo(client);
        Guess.GuessFeature.AddTo(client);
        Share.ShareFeature.AddTo(client);
        Chat.ChatFeature.AddTo(client);
        // Skins has nothing to enter.
        Shop.ShopFeature.AddTo(client);
    }
}
