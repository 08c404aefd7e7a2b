namespace Mochuan.Client.Features.Lad;

/// <summary>Shares problems and challenges as links.</summary>
static class LadSharing
{
    public static void ShareProblem(Exercises problem, long time, bool forAnswer, Action shared) => ComingFeatures.Announce();
}
