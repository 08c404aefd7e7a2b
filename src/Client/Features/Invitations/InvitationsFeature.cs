namespace Mochuan.Client.Features.Invitations;

/// <summary>Games with a friend, who is invited in the client or by a link.</summary>
static class InvitationsFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Entrances.Invite = InvitationFriendView.Show;
        client.Link(link => InvitData.OpenInviteTip(link.Escaped(AppLink.GameData)));
        client.SignedIn += () => InvitData.Inst.Listen();
    }
}
