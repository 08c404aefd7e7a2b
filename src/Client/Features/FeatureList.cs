namespace Mochuan.Client.Features;

/// <summary>The one list of the features: a line each, by the alphabet.</summary>
static class FeatureList
{
    public static void AddTo(FeatureTable client)
    {
        Ai.AiFeature.AddTo(client);
        AiCoach.AiCoachFeature.AddTo(client);
        Chat.ChatFeature.AddTo(client);
        ChessBook.ChessBookFeature.AddTo(client);
        FlyCutter.FlyCutterFeature.AddTo(client);
        Live.LuckyBoxFeature.AddTo(client);
        Guess.VoteFeature.AddTo(client);
        Guess.GuessFeature.AddTo(client);
        Home.HomeFeature.AddTo(client);
        Invitations.InvitationsFeature.AddTo(client);
        Lad.LadFeature.AddTo(client);
        Live.LiveFeature.AddTo(client);
        Modes.ModesFeature.AddTo(client);
        Play.PlayFeature.AddTo(client);
        Profile.ProfileFeature.AddTo(client);
        Records.RecordsFeature.AddTo(client);
        Share.ShareFeature.AddTo(client);
        Shop.ShopFeature.AddTo(client);
        Tasks.TasksFeature.AddTo(client);
    }
}
