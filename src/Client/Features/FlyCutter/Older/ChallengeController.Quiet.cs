using proto.challenge_mgr;
using static proto.challenge_mgr.ChallengeMgrMessageID;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Challenges without notices.</summary>
public sealed partial class ChallengeController
{
    public static Question<NoDisturbResponse> ChallengeNoDisturb(Component owner, bool bIsAllow) =>
        Ask<NoDisturbRequest, NoDisturbResponse>(owner, NO_DISTURB, new() { allow_notify = bIsAllow });
}
