using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Invitations;

/// <summary>An invitation that the user has got.</summary>
/// <param name="userInfo">The inviter's name and grade.</param>
/// <param name="Senders">Who invites, and who has sent the invitation for him.</param>
/// <param name="IsByLink">It is for the first who accepts.</param>
public sealed record AlertInviteData(long Session, InviteRule Rule, string userInfo, long[] Senders, bool IsByLink = false)
{
    /// <summary>Under these the settings keep a refusal for the day.</summary>
    public string[] RefusalKeys => [.. Senders.Where(uid => uid != 0).Distinct().Select(uid => $"{uid}")];

    /// <summary>Tells the inviter. An invitation without a session has nobody who waits for an answer.</summary>
    public async void Refuse()
    {
        if (Session != 0)
            await GameSvrMgrCommand.GameRuleAnswerRequest(UserSession.Current, false, Session);
    }
}
