using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.App;

public sealed class SceneMgrTests
{
    [AvaloniaFact]
    public void One_screen_is_shown_at_a_time_and_a_change_closes_what_lay_above_it()
    {
        var stage = new Stage();
        var window = new Window { Content = stage };
        window.Show();
        AppRoot.Inst.Start(stage, () => Task.FromResult(true), window.Close);
        var first = SceneMgr.Inst.CurrentScene!;
        Assert.Equal(SceneType.LoginScene, first.SceneName);

        NewAlert.ShowAlert("?");
        AppUIManager.Inst.CreatSceneUI(SceneType.GameModeSelect);
        World.Current.Step();
        var next = SceneMgr.Inst.CurrentScene!;
        Assert.Equal(SceneType.GameModeSelect, next.SceneName);
        Assert.Null(WindowManger.Inst.Top);
        Assert.True(first.IsDestroyed);
        Assert.Single(stage.Layers);

        AppUIManager.Inst.CreatSceneUI(SceneType.GameModeSelect);
        Faults.Expect("ScenePrefab/Nowhere");
        AppUIManager.Inst.CreatSceneUI("ScenePrefab/Nowhere");
        World.Current.Step();
        Assert.Same(next, SceneMgr.Inst.CurrentScene);
        Assert.False(next.IsDestroyed);

        AppRoot.Inst.ShowFirstScreen();
        World.Current.Step();
        Assert.Equal(SceneType.LoginScene, SceneMgr.Inst.CurSceneName);
        Assert.NotSame(first, SceneMgr.Inst.CurrentScene);
        Assert.True(next.IsDestroyed);
    }
}
