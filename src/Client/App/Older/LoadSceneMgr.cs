namespace Mochuan.Client.App;

/// <summary>Opens screens and remembers the way back through them.</summary>
public sealed class LoadSceneMgr : SessionSingleton<LoadSceneMgr>
{
    readonly Stack<string> sceneList = [];

    public string? GetCurScene => sceneList.FirstOrDefault();

    public void LoadScene(string sceneName)
    {
        AddSceneToStack(sceneName);
        AppUIManager.Inst.CreatSceneUI(sceneName);
    }

    /// <summary>A screen that is on the way already keeps its place.</summary>
    public void AddSceneToStack(string sceneName)
    {
        if (!sceneList.Contains(sceneName))
            sceneList.Push(sceneName);
    }

    public void DeleteSceneToStack() => sceneList.TryPop(out _);

    public void ReturnLastScene()
    {
        DeleteSceneToStack();
        if (GetCurScene is { } last)
            LoadScene(last);
    }
}
