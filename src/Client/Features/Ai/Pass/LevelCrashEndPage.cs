/*
 * Shows the result stored in LevelCrashModel and offers another run or the share cards, both
 * through AiPassController.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>The result of a run of the AI pass, over the wallpaper that it has earned.</summary>
public sealed class LevelCrashEndPage : EventViewSceneBase
{
    public override string SceneName => SceneType.LevelCrashEndPage;

    protected override void Bind(Template root)
    {
        root.OnClick("BackBtn", OnEscapeKeyBack);
        root.OnClick("ContinueBtn", AiPassController.Inst.ShowPanel);
        root.OnClick("ShareBtn", () => AiPassController.Inst.ShowSharePanel(this));
        root.OnClick("ShowWallPaperPage", () => AiPassController.Inst.ShowSharePanel(this));

        // AiPassController.ShowResult stores the result before it creates this page; without that
        // order the page would show the previous or an empty result.
        var result = LevelCrashModel.Inst.Result;
        root.Child<Picture>("BackGroundImage").Address = result.wallpaper_url ?? "";
        root.Pages("ShowRank").Page = result.show_group_rank == true ? 1 : 0;
        AiPassScore.Show(root.Child<Template>("score"), result.passed_level, result.group_name, result.group_rank, result.defeat_percent);
    }
}
