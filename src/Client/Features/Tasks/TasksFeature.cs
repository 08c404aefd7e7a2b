namespace Mochuan.Client.Features.Tasks;

/// <summary>Tasks and their awards.</summary>
static class TasksFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Tab(5, new(UI_FSceneBottom.TaskTab, "task", "任务", SceneBottomFunctionHandler.TaskClickHandler));
    }
}
