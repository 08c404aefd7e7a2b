namespace Mochuan.Client.Features.AiCoach;

static class AiCoachFeature
{
    public static void AddTo(FeatureTable client) => client.Route(ServerType.AI_COACH_SVR, _ => AiCoachService.Process);
}
