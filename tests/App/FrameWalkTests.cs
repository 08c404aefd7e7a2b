using Avalonia.Input;

namespace Mochuan.Tests.App;

public sealed class FrameWalkTests : ClientTests
{
    const string QuitQuestion = "确定要退出应用？";

    [AvaloniaFact]
    public void From_the_start_through_windows_of_every_level_and_a_change_of_screen_to_quitting()
    {
        var client = Open("one");
        Assert.Equal(SceneType.LoginScene, client.Screen);
        client.Click("CheckButton");
        client.Click("Guest");
        client.Until(() => client.Screen == SceneType.MainScene);
        var home = client.In(() => SceneMgr.Inst.CurrentScene!);

        // Side by side, the lower levels go first and the bomb stays.
        OpenAll(modal: false, WindowLevel.Bomb, WindowLevel.Alert, WindowLevel.Normal, WindowLevel.High);
        Assert.Equal(["High Alert Bomb", "Alert Bomb", "Bomb", "Bomb"], GoBack(4));
        client.In(() => AppUIManager.Inst.CreatSceneUI(SceneType.GameModeSelect));
        Assert.Equal("", OpenLevels());

        // Where one covers the other, what is in sight goes first; then the screen leads home.
        OpenAll(modal: true, WindowLevel.Alert, WindowLevel.Normal, WindowLevel.High);
        Assert.Equal(["Normal High", "Normal", ""], GoBack(3));
        Assert.Equal(SceneType.GameModeSelect, client.Screen);
        client.Press(PhysicalKey.Escape);
        Assert.Same(home, client.In(() => SceneMgr.Inst.CurrentScene));

        client.Press(PhysicalKey.Escape);
        Assert.True(client.Shows(QuitQuestion));
        client.Click("cancle");
        Assert.False(client.Shows(QuitQuestion) || client.HasQuit);
        client.Press(PhysicalKey.Escape);
        client.Click("sure");
        Assert.True(client.HasQuit);

        void OpenAll(bool modal, params WindowLevel[] levels)
        {
            foreach (var level in levels)
                client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new Page(level, modal)));
        }

        string OpenLevels() => client.In(() => string.Join(' ', AppUIManager.Inst.Stage.Layers.Select(layer => layer.Level).Where(level => level > WindowLevel.Scene)));

        string[] GoBack(int presses) =>
        [
            .. Enumerable.Range(0, presses).Select(_ =>
            {
                client.Press(PhysicalKey.Escape);
                return OpenLevels();
            }),
        ];
    }

    sealed class Page(WindowLevel level, bool modal) : FGUIWindowBaseView
    {
        public override WindowLevel windowLevel => level;

        public override bool isModal => modal;

        protected override string TemplateAddress => "ui://CommonRes/GoBoard";

        protected override void Bind(Template root) { }
    }
}
