namespace Mochuan.Client.App;

/// <summary>A screen on which the user plays against the clock. Others take its place only once it has let him go.</summary>
public abstract class GameScreen : EventViewSceneBase
{
    bool isOver;

    public sealed override bool IsPlaying => !isOver;

    /// <summary>The game is over or given up: leads on to this screen.</summary>
    public void Leave(string next)
    {
        isOver = true;
        World.GoOnHere();
        AppUIManager.Inst.CreatSceneUI(next);
    }
}
