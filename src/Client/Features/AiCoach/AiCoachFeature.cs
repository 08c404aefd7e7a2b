namespace Mochuan.Client.Features.AiCoach;

/// <summary>The AI coach: its remarks during a game, its reports, and the membership that includes it.</summary>
static class AiCoachFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.AI_COACH_SVR, _ => AiCoachService.Process, ofTheGame: true);
        client.Entrances.CoachMembership = AiCoachVipView.ShowAiCoachVipView;
    }
}
