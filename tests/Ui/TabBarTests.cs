using Avalonia.VisualTree;

namespace Mochuan.Tests.Ui;

public sealed class TabBarTests : StageFixture
{
    [AvaloniaFact]
    public void A_tab_opens_its_screen_whose_own_bar_marks_it()
    {
        var bar = new UI_FSceneBottom { SelectIndex = 2 };
        var records = stage.Show(bar, WindowLevel.Scene);
        Assert.Equal(["tab2"], TabsWith("bar"));
        Assert.Equal(["tab7"], TabsWith("Tip"));

        Click("死活题");
        Assert.Equal(["tab2", "tab7"], TabsWith("bar").Order());
        records.Close();
        Click("首页");

        Assert.Equal(SceneType.MainScene, SceneMgr.Inst.CurSceneName);
        Assert.Equal(["tab1"], TabsWith("bar"));
        Assert.Empty(TabsWith("Tip"));
    }

    [AvaloniaTheory]
    [InlineData(-5, null)]
    [InlineData(1, "1")]
    [InlineData(250, "99")]
    public void The_badge_counts_awards_up_to_99(int awards, string? shown)
    {
        var bar = new UI_FSceneBottom();
        stage.Show(bar, WindowLevel.Scene);
        bar.SetTaskStatusChange(awards);
        Assert.Equal(shown, Visible<Label>().SingleOrDefault()?.Content);
    }

    IEnumerable<string?> TabsWith(string part) =>
        Visible<Control>().Where(shown => shown.Name == part).Select(shown => shown.FindAncestorOfType<Template>()!.Name).Where(name => name?.StartsWith("tab") == true);
}
