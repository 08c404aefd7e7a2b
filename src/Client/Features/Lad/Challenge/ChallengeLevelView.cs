using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>The challenge levels, and how far the user has come.</summary>
public sealed class ChallengeLevelView : FGUIWindowBaseView
{
    public PagedList Levels { get; private set; } = null!;

    public ChallengeLevelController Controller { get; private set; } = null!;

    public override bool allowDuplicate => false;

    public override bool IsTimed => true;

    protected override string TemplateAddress => "ui://LADPractice/ChallengeLevel";

    public void ShowLevels(IEnumerable<ChallengeLevel> levels, int seconds)
    {
        Root.Say("rule", StrUtil.GetStr("每题限时{0}秒，只有一次机会", seconds));
        Levels.ShowRows(levels.Index(), "ui://LADPractice/ChallengeItem", (row, entry) =>
        {
            row.Child<Picture>("picture").Address = PracticeType.LevelPicture(entry.Index);
            row.Say("title", StrUtil.GetStrVariable(entry.Item.level_desc ?? ""));
            row.Pages("status").Page = entry.Item.status ?? 0;
            row.OnClick("challenge", () => Controller.GetChallengeRequest(entry.Item));
        });
    }

    protected override void Bind(Template root)
    {
        Levels = root.Child<PagedList>("levelList");
        root.OnClick("close", Close);
        Controller = Object.Add(new ChallengeLevelController(this));
        Levels.MoreWanted += Controller.GetFetchChallengeLevelListRequest;
    }
}
