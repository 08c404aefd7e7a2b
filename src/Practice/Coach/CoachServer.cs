using proto.ai_coach_svr;

namespace Mochuan.Practice.Coach;

/// <summary>Says who is a member of the AI coach.</summary>
sealed class CoachServer(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        var coach = new CoachServer(practice);
        practice.Gateway.Server(Servers.AI_COACH_SVR).On(proto.ai_coach_svr.ClientMessageID.GET_AI_COACH_VIP_INFO, coach.Membership);
    }

    GetAiCoachVipInfoResponse Membership(Session from) => new() { result = 0, deadline = practice.Memberships.End(from.Uid, MemberTier.AiCoach) };
}
